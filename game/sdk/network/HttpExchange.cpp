#include "game/sdk/network/HttpExchange.h"

#include "game/core/Manager.h"
#include "game/core/TextParse.h"

namespace larkmoor {
namespace {

constexpr double Patience = 5;  // seconds for which a simulated clock waits for a real server

}  // namespace

// A simulated clock outruns any server. So it stands still until the reply is there, which also keeps requests in
// their order; and a server that is told to be slow says by how much, for the game to wait that out on its own clock.
Routine HttpExchange::Run(HttpRequest request, HttpReply& reply) {
  const Clock& clock = GameClock();
  const double sent = clock.RealTime(), deadline = sent + request.totalSeconds;
  const auto arrived = std::make_shared<std::optional<HttpReply>>();
  request.onEnd = [arrived](const HttpReply& end) { *arrived = end; };
  if (clock.Simulated()) request.headers.emplace_back("x-simulated-clock", "1");
  const HttpId id = HttpClient::Shared().Send(std::move(request));
  if (clock.Simulated() && serverKeepsUp_) serverKeepsUp_ = HttpClient::Shared().WaitUntilIdle(Patience);

  const auto due = [&] {
    return *arrived && clock.RealTime() >=
                           sent + CommonUtils::ParseExactly<int>((*arrived)->Header("x-delay")).value_or(0) / 1000.0;
  };
  do {
    co_await NextFrame{};
  } while (!due() && clock.RealTime() < deadline);
  if (*arrived) serverKeepsUp_ = true;
  reply = due() ? std::move(**arrived) : HttpReply{.end = HttpEnd::Timeout};
  HttpClient::Shared().Abort(id);
}

}  // namespace larkmoor
