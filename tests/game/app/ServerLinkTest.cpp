/*
 * Sends logins and a heartbeat to whatever a ServerLink puts behind the game: its own server,
 * none, or one at a given address. The link has to live as long as requests are made. The session
 * in APIManager is shared state, from which the login takes its secret and the heartbeat its
 * token.
 */
#include "game/app/ServerLink.h"

#include "engine/app/Options.h"
#include "engine/app/Script.h"
#include "game/sdk/protocol/Others.h"
#include "tests/game/Online.h"

using namespace larkmoor;

namespace {

Heard<SLogin> LogIn() {
  const ApiSession& session = APIManager::Instance().session;
  return Ask(CLogin{.DeviceId = "laptop", .Checksum = DeviceChecksum("laptop", session.secret)});
}

}  // namespace

TEST_CASE("the game's own server follows its clock, obeys scripts, and knows its players at the next start") {
  std::string token;
  {
    EmptyWorld game;
    const ServerLink link({});
    game.Run(5);
    // The error is ordered for one request, so the first login uses it up and the second gets
    // through.
    Script::Do("server error 18 times 1");
    CHECK(LogIn().code == ErrorCode::ServerMaintainingError);
    const int64_t sent = game.world.clock.DeviceTime();
    token = LogIn().reply.value().Token;
    CHECK(APIManager::Instance().GetLastSyncServerTime() == sent);
  }
  EmptyWorld game;
  const ServerLink link({});
  // Only the token is carried over from the first world, without a new login, so the heartbeat
  // succeeds only if the server still knows it after its restart.
  APIManager::Instance().session.status = LoginStatus::LOGIN;
  APIManager::Instance().session.token = token;
  CHECK(Ask(CHeartBeat{}).code == ErrorCode::Success);
}

TEST_CASE_FIXTURE(EmptyWorld, "it plays against none, or another, if told to") {
  const ServerLink none({.offline = true});
  CHECK(LogIn().code == ErrorCode::NetworkError);

  // It has a folder of its own, so the database found there shows which server took the login.
  server::GameServer other({.data = Device::DataFolder() / "other", .secret = ReadApiSecret(Device::DataFolder())});
  const ServerLink link({.server = other.Address()});
  CHECK(LogIn().code == ErrorCode::Success);
  CHECK(std::filesystem::exists(Device::DataFolder() / "other/server.db"));
  CHECK_THROWS(Script::Do("server hang"));
}
