#pragma once
#include "engine/core/Routine.h"
#include "engine/net/HttpClient.h"
#include "game/sdk/network/ApiCall.h"
#include "game/sdk/network/ApiSession.h"
#include "game/sdk/network/HttpExchange.h"
#include "game/sdk/network/ServerTime.h"

namespace larkmoor {

// The way of a request over HTTP: it waits for a login that is under way, goes out once, and gets its outcome.
class HttpRoute {
 public:
  HttpRoute(const ApiSession& session, ServerTime& time) : session_(session), time_(time) {}

  Routine Run(ApiCall& call);

 private:
  HttpRequest RequestFor(const ApiCall& call) const;
  void Read(ApiCall& call, const HttpReply& reply);

  const ApiSession& session_;
  ServerTime& time_;
  HttpExchange exchange_;
};

}  // namespace larkmoor
