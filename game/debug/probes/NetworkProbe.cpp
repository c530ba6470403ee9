#include "game/core/Format.h"
#include "game/core/Manager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/HttpRoute.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {

// Tries the player's server out, as somebody else: the probe has a login and a profile of its own.
class NetworkProbe : public Component {
 public:
  static void Begin() {
    const auto probe = SceneObject::Create("NetworkProbe", &World::Current().Persistent())->Add<NetworkProbe>();
    probe->Start(probe->Run());
  }

 private:
  Routine Run() {
    const ApiSession& players = APIManager::Instance().session;
    session_.host = players.host;
    session_.secret = players.secret;

    co_await LogIn(
        {.DeviceId = Name, .Checksum = DeviceChecksum(Name, session_.secret), .Platform = Platform::Facebook});
    if (!Failed()) co_await LogIn({.RefreshToken = refreshToken_, .Platform = Platform::Facebook});
    if (!Failed()) {
      co_await Ask(CGetProfile{});
      if (last_ == ErrorCode::ProfileNotExistsError)
        co_await Ask(CCreateProfile{.Profile = Profile{.Json = R"({"hello":"world"})"}});
    }
    CommonUtils::OpenCommonConfirmWindow({.DescString = report_});
    Object().Destroy();
  }

  Routine LogIn(CLogin login) {
    co_await Ask(std::move(login), [this](const SLogin& reply) {
      session_.token = reply.Token;
      session_.status = LoginStatus::LOGIN;
      refreshToken_ = reply.RefreshToken;
    });
  }

  template <class Request>
  Routine Ask(Request request, std::function<void(const typename Request::Reply&)> onReply = {}) {
    last_ = ErrorCode::Success;
    ApiCallOf<Request> call(
        request,
        [onReply](const typename Request::Reply& reply) {
          if (onReply) onReply(reply);
        },
        [this](const ApiError& error) { last_ = error.code; });
    co_await route_.Run(call);
    call.Deliver();
    const std::string line = Format("{0}: {1}", call.name, NameOf(last_));
    Log::Info("probe " + line);
    report_ += line + "\n";
  }
  bool Failed() const { return last_ != ErrorCode::Success; }

  static constexpr char Name[] = "probe";
  ApiSession session_;
  ServerTime time_;
  HttpRoute route_{session_, time_};
  std::string refreshToken_, report_;
  ErrorCode last_ = ErrorCode::Success;
};

REGISTER(DebugCfg, DebugTab::Common, "网络测试", "probe server", "", [](DebugCall& call) {
  if (!APIManager::Instance().HasNetwork()) call.Refuse("there is no server");
  NetworkProbe::Begin();
  call.CloseMenu();
});

}  // namespace larkmoor
