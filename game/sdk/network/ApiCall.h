#pragma once
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/types/Wire.h"
#include "game/sdk/protocol/APIConfig.h"
#include "game/sdk/protocol/ErrorCode.h"

namespace larkmoor {
using namespace engine;

struct Body;

struct ApiError {
  ErrorCode code = ErrorCode::Success;
  std::string message;  // for the log, not for players

  std::string Text() const { return "errno = " + ToString(code) + " errmsg = " + message; }
};

template <class Reply>
struct ApiFailure : ApiError {
  const Reply* reply = nullptr;  // if it was the server that said no
};

// One request, from its sending until its caller hears of it.
class ApiCall {
 public:
  ApiCall(ConstValueRef request) : name(request.type->name), entry(APIConfig::Find(name)), bytes(ToWire(request)) {}
  virtual ~ApiCall() = default;

  const std::string_view name;  // "CHeartBeat"
  const APIEntry* entry;
  const std::string bytes;
  ApiError outcome;

  int Timeout() const;  // seconds
  // False, with the outcome set and reported, if the body holds no such reply.
  bool ReadReply(const Body& body, std::string_view secret);
  virtual void Deliver() const = 0;

 protected:
  virtual ValueRef Reply() = 0;
  bool replied_ = false;
};

template <class Request>
class ApiCallOf : public ApiCall {
 public:
  using OnResponse = Callback<const typename Request::Reply&>;
  using OnError = Callback<const ApiFailure<typename Request::Reply>&>;

  ApiCallOf(const Request& request, OnResponse onResponse, OnError onError)
      : ApiCall(request), onResponse_(std::move(onResponse)), onError_(std::move(onError)) {}

  void Deliver() const override {
    if (outcome.code == ErrorCode::Success) return onResponse_(reply_);
    onError_({outcome, replied_ ? &reply_ : nullptr});
  }

 private:
  ValueRef Reply() override { return reply_; }

  typename Request::Reply reply_;
  OnResponse onResponse_;
  OnError onError_;
};

}  // namespace larkmoor
