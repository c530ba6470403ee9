#pragma once
#include <doctest/doctest.h>

#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/GameServer.h"

namespace larkmoor {

// What a request has brought, and after how many frames.
template <class Reply>
struct Heard : ApiError {
  std::optional<Reply> reply;
  int frames = 0;
};

// Sends a request of the present world's game, and runs frames until its one callback has come.
template <class Request>
Heard<typename Request::Reply> Ask(const Request& request, const APIEntry* row = nullptr) {
  using Reply = typename Request::Reply;
  Heard<Reply> heard;
  int calls = 0;
  const auto call = std::make_shared<ApiCallOf<Request>>(
      request, [&](const Reply& reply) { ++calls, heard.reply = reply; },
      [&](const ApiFailure<Reply>& failure) {
        ++calls, static_cast<ApiError&>(heard) = failure;
        if (failure.reply) heard.reply = *failure.reply;
      });
  if (row) call->entry = row;
  APIManager::Instance().Begin(call);
  while (calls == 0) {
    if (++heard.frames > 30'000) FAIL("no callback comes");
    if (row || !GameClock().Simulated())  // the push socket takes real time, too
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    World::Current().RunFrame();
  }
  World::Current().RunFrame();
  CHECK(calls == 1);
  return heard;
}

// A fresh server for the present world's game. Its clock stands still until a test moves it.
struct Online {
  std::atomic<int64_t> ahead = 0;  // the server's clock, in milliseconds
  const std::string secret = RandomId();
  const std::filesystem::path folder = Device::DataFolder() / RandomId();
  server::GameServer server;
  APIManager& api = APIManager::Instance();

  // `content`: what the operator has written.
  explicit Online(const std::filesystem::path& content = ProgramFiles("server"))
      : server({.data = folder,
                .secret = secret,
                .now = [this, start = GameClock().DeviceTime()] { return start + ahead; },
                .content = content}) {
    api.Connect(server.Address(), secret);
  }

  SLogin LogIn(const CLogin& request) {
    const auto heard = Ask(request);
    REQUIRE(heard.Text() == ApiError().Text());
    api.session.status = LoginStatus::LOGIN;
    api.session.token = heard.reply->Token;
    return *heard.reply;
  }
  SLogin LogIn(const std::string& device = "laptop") {
    return LogIn({.DeviceId = device, .Checksum = DeviceChecksum(device, secret)});
  }
};

// All that is logged while it lives.
struct LogBook {
  std::mutex guard;
  std::string text;
  Log::Sink before = Log::SetSink([this](LogLevel, std::string_view line) {
    std::lock_guard lock(guard);
    text.append(line) += '\n';
  });
  ~LogBook() { Log::SetSink(before); }

  bool Has(std::string_view words) {
    std::lock_guard lock(guard);
    return text.find(words) != text.npos;
  }
};

// A world whose clock is simulated, and nothing in it.
struct EmptyWorld {
  static constexpr int64_t Start = 1'800'000'000'000;
  World world;
  EmptyWorld() { world.clock.Simulate(Start); }

  void Run(float seconds) {
    for (int i = 0; i < int(seconds * 60 + 0.5f); ++i) world.RunFrame();
  }
};

}  // namespace larkmoor
