#pragma once
#include "engine/core/Routine.h"
#include "engine/net/HttpClient.h"

namespace larkmoor {

// Requests to one server, for routines to wait for. They take the same frames at any speed of a simulated clock.
class HttpExchange {
 public:
  engine::Routine Run(engine::HttpRequest request, engine::HttpReply& reply);

 private:
  bool serverKeepsUp_ = true;
};

}  // namespace larkmoor
