/*
 * Takes one request over HTTP and fills in its outcome. Run waits for a login if the API entry
 * demands one, sends the sealed request through the exchange, reads the reply and lets the session
 * hear the resulting code. Transport failures, damaged bodies and refusals by the server all end
 * up in `call.outcome`; Run doesn't deliver it.
 */
#include "game/sdk/network/HttpRoute.h"

#include <strings.h>

#include "engine/core/World.h"
#include "game/core/TextParse.h"
#include "game/sdk/protocol/Body.h"

namespace larkmoor {
namespace {

ApiError FailureOf(const HttpReply& reply) {
  switch (reply.end) {
    case HttpEnd::Finished:
      // 304 passes too, whatever Ok() makes of it. A finished exchange with status 0 is reported
      // in words, as the number would say nothing.
      if (reply.Ok() || reply.status == 304) return {};
      return {ErrorCode::HttpError, reply.status ? std::to_string(reply.status) : "empty response"};
    case HttpEnd::Aborted:
      return {ErrorCode::HttpError, "http request aborted"};
    case HttpEnd::ConnectTimeout:
    case HttpEnd::Timeout:
      return {ErrorCode::HttpTimeoutError, "http request timeout"};
    case HttpEnd::Error:
      break;
  }
  return {ErrorCode::UnknownError, reply.error};
}

// Gives each value of a repeated header. The views point into the reply and mustn't outlive it.
std::vector<std::string_view> ValuesOf(const HttpReply& reply, const char* header) {
  std::vector<std::string_view> values;
  for (const auto& [name, value] : reply.headers) {
    if (strcasecmp(name.c_str(), header) == 0) values.push_back(value);
  }
  return values;
}

}  // namespace

Routine HttpRoute::Run(ApiCall& call) {
  if (!call.entry->ignoreAuth) {
    session_.CheckToken();
    const auto underWay = [this] {
      return session_.status == LoginStatus::LOGIN_LOCKING || session_.status == LoginStatus::TOKEN_EXPIRED;
    };
    // This wait has a deadline of its own, and the exchange counts anew: with a timeout of 10 the
    // whole may take about 20 seconds.
    const double deadline = GameClock().RealTime() + call.Timeout();
    while (underWay() && GameClock().RealTime() < deadline) co_await NextFrame{};
    if (session_.status != LoginStatus::LOGIN) {
      call.outcome = underWay() ? ApiError{ErrorCode::HttpTimeoutError, "timeout wating for login lock"}
                                : ApiError{ErrorCode::TokenExpireError, "not login"};
      co_return;
    }
  }
  // A copy, since the session's token may be renewed while the request travels, and Hear must
  // compare the one that was sent.
  const std::string token = session_.token;
  HttpReply reply;
  co_await exchange_.Run(RequestFor(call), reply);
  Read(call, reply);
  session_.Hear(call.outcome.code, token);
}

HttpRequest HttpRoute::RequestFor(const ApiCall& call) const {
  // Sealed before the headers are complete, because only the result tells whether x-gzip belongs
  // among them.
  Body body = Body::Seal(call.bytes, session_.secret, call.entry->gzip);
  HttpRequest request{.url = session_.host + std::string(call.entry->uri),
                      .method = HttpMethod::Post,
                      .headers = session_.Headers(),
                      .body = std::move(body.bytes),
                      .totalSeconds = double(call.Timeout()),
                      .cookies = false,
                      .redirects = false,  // they would take the token along
                      .mostBytes = Body::MostBytes};
  request.headers.emplace_back("content-type", "application/octet-stream");
  request.headers.emplace_back("x-method", call.entry->method);
  if (body.packed) request.headers.emplace_back("x-gzip", "1");
  return request;
}

void HttpRoute::Read(ApiCall& call, const HttpReply& reply) {
  call.outcome = FailureOf(reply);
  if (call.outcome.code != ErrorCode::Success) return;
  // The body comes before the error number, so that a refusal by the server can still hand its
  // reply to the caller's error callback.
  if (!call.ReadReply({reply.body, !ValuesOf(reply, "x-gzip").empty()}, session_.secret)) return;
  // A stamp that is no number becomes 0, which Save ignores.
  for (std::string_view stamp : ValuesOf(reply, "x-server-time"))
    time_.Save(CommonUtils::ParseExactly<int64_t>(stamp).value_or(0));
  const int number = CommonUtils::ParseExactly<int>(reply.Header("x-errno")).value_or(int(ErrorCode::UnknownError));
  const std::string_view message = reply.Header("x-errmsg");
  // Only a number above 0 replaces the success that FailureOf left.
  if (number > 0) call.outcome = {ErrorCode(number), std::string(message.empty() ? "Unknow" : message)};
}

}  // namespace larkmoor
