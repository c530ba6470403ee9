#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/protocol/Gift.h"
#include "game/sdk/protocol/Invite.h"
#include "game/sdk/protocol/Mail.h"
#include "game/sdk/protocol/Others.h"
#include "tests/game/Child.h"
#include "tests/game/Online.h"

using namespace larkmoor;

namespace {

constexpr APIEntry BySocket{.scheme = "wss", .gzip = true};

// The game, logged in to the server of tests/peers/push.js.
struct Pushed : EmptyWorld {
  LogBook log;
  Child peer;
  const std::string port = peer.Line();
  APIManager& api = APIManager::Instance();

  explicit Pushed(const char* mode = "plain") : peer({"node", BuildFolder() / "peers/push.js", mode}) {
    ConfigurationController::Instance().SocketIOEnabled = true;
    api.Connect("http://127.0.0.1:" + port, "key");
    api.session.status = LoginStatus::LOGIN;
    api.session.token = "good token&";
  }
  ~Pushed() {
    ConfigurationController::Instance().SocketIOEnabled = false;
    CHECK_FALSE(log.Has("good"));
  }

  bool Logs(std::string_view words) {  // within nine seconds, real ones too
    for (int frame = 0; frame < 9 * 60 && !log.Has(words); ++frame) {
      std::this_thread::sleep_for(std::chrono::milliseconds(16));
      world.RunFrame();
    }
    const bool found = log.Has(words);
    CHECK_FALSE(log.Has("good"));
    log.text.clear();
    return found;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Pushed, "a stock server's pushes and answers arrive") {
  api.InitWebsocket();
  REQUIRE(Logs("websocket debug: the ping was answered"));
  std::string heard;
  api.OnPush<SClaimMail>([&](const SClaimMail&) { heard += "replaced "; });
  api.OnPush<SClaimMail>([&](const SClaimMail& mail) { heard += mail.MailId + " "; });
  api.OnPush<SHeartBeat>([&](const SHeartBeat& beat) { heard += std::to_string(beat.Timestamp); });
  CHECK(Ask(CClaimMail{.MailId = "m1"}, &BySocket).reply.value().MailId == "m1");
  Run(0.1f);
  CHECK(heard == "m1 0");
  CHECK(log.Has("websocket push SListGifts no callbacks"));

  const auto negative = Ask(CCheckClaimMail{.MailId = std::string(2000, 'x')}, &BySocket);
  CHECK(negative.Text() == "errno = -1 errmsg = packed: true");
  CHECK(negative.reply.value().unknown.size() == 2003);

  api.session.onTokenExpire.Add([&] { heard = "expired"; });
  CHECK(Ask(CListGifts{}, &BySocket).code == ErrorCode::TokenExpireError);
  CHECK(heard == "expired");
  CHECK(Ask(CListMail{}, &BySocket).message == "websocket timeout");
}

TEST_CASE_FIXTURE(Pushed, "a lost socket comes back after ten seconds, while the player is logged in") {
  api.InitWebsocket();
  REQUIRE(Logs("SocketIO Connect"));
  const auto call = std::make_shared<ApiCallOf<CListInvited>>(CListInvited{}, nullptr, nullptr);
  call->entry = &BySocket;
  api.Begin(call);
  REQUIRE(Logs("SocketIO Disconnect"));
  const double lostAt = world.clock.RealTime();
  Run(9.5f);
  REQUIRE(Logs("SocketIO Connect"));
  CHECK(world.clock.RealTime() - lostAt > 9.9);

  api.session.status = LoginStatus::LOGOUT;
  world.RunFrame();
  CHECK_FALSE(api.WebsocketConnted());
  api.session.status = LoginStatus::LOGIN;
  api.session.token = "stolen";
  api.InitWebsocket();
  CHECK(Logs("SocketIO Error"));
}

TEST_CASE("certificates are verified") {
  Pushed game("tls");
  const auto opens = [&](const std::string& host) {
    game.api.Connect("https://" + host + ":" + game.port, "key");
    game.api.InitWebsocket();
    return game.Logs("SocketIO ") && game.api.WebsocketConnted();
  };
  CHECK_FALSE(opens("localhost"));
  const auto heard = Ask(CHeartBeat{});
  CHECK(heard.code == ErrorCode::UnknownError);
  CHECK_MESSAGE(heard.message.find("certificate") != std::string::npos, heard.message);

  setenv("SSL_CERT_FILE", (BuildFolder() / "peers/certificate.pem").c_str(), true);
  CHECK_FALSE(opens("127.0.0.1"));  // trusted now, but for another name
  CHECK(opens("localhost"));
  unsetenv("SSL_CERT_FILE");
}
