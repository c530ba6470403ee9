#include "game/sdk/network/APIManager.h"

#include "engine/platform/Device.h"
#include "game/core/ServerTimeWanted.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/network/HttpRoute.h"
#include "game/sdk/network/PushSocket.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/protocol/Others.h"

namespace larkmoor {
namespace {

constexpr float NetworkInterval = 1;  // seconds
constexpr double AskingInterval = 30;

FILL_HOOK(ServerTimeWanted, [] { APIManager::Instance().AskForTime(); });

}  // namespace

APIManager::APIManager()
    : http_(std::make_unique<HttpRoute>(session, time_)), socket_(std::make_unique<PushSocket>(session)) {}

APIManager::~APIManager() = default;

void APIManager::Connect(const std::string& address, const std::string& secret) {
  if (!IsSafeServer(address))
    return Log::Error("a server's address must begin with https://, or with http:// on this machine, and name no user");
  session.host = address.substr(0, address.find_last_not_of('/') + 1);
  session.secret = secret;
  Log::Info("api server host = " + session.host);
  LookAtNetwork();
}

void APIManager::Begin(std::shared_ptr<ApiCall> call) { Start(Run(std::move(call))); }

Routine APIManager::Run(std::shared_ptr<ApiCall> call) {
  if (!call->entry) {
    call->outcome = {ErrorCode::ApiNotExistsError, "api mapping dosen't contain the " + std::string(call->name)};
  } else if (call->entry->scheme.starts_with("ws") && socket_->Connected()) {
    co_await socket_->Run(*call);
  } else if (hasNetwork_) {
    co_await http_->Run(*call);
  } else {
    call->outcome = {ErrorCode::NetworkError, "no network"};
  }
  (call->outcome.code == ErrorCode::Success ? replies_ : errors_).push_back({call->name, [call] { call->Deliver(); }});
}

void APIManager::HeartBeat() {
  Send(
      CHeartBeat{}, [this](const SHeartBeat& reply) { SaveServerTime(int64_t(reply.Timestamp)); },
      [](const ApiError& error) { Log::Warning("heart beat " + error.Text()); });
  SDK::TrackAttribution("heart_beat");
}

void APIManager::AskForTime() {
  if (!hasNetwork_ || GameClock().RealTime() < mayAskAt_) return;
  mayAskAt_ = GameClock().RealTime() + AskingInterval;
  HeartBeat();
}

void APIManager::OnUpdate() {
  if ((networkTimer_ += GameClock().RealDelta()) >= NetworkInterval) LookAtNetwork();
  KeepTime();
  socket_->Update();
  for (auto* queue : {&pushes_, &replies_, &errors_}) {
    if (queue->empty()) continue;
    const Delivery next = std::move(queue->front());
    queue->pop_front();
    try {
      next.run();
    } catch (const std::exception& failure) {
      BIManager::SendException(failure, next.name);
    }
  }
}

void APIManager::LookAtNetwork() {
  networkTimer_ = 0;
  hasNetwork_ = !session.host.empty() && (IsOnThisMachine(session.host) || Device::Network() != Reachability::None);
}

void APIManager::KeepTime() {
  // A machine that wakes from its sleep needn't wait a minute for its timers to go on.
  const bool justStopped = !std::exchange(timeStopped_, time_.Stopped()) && timeStopped_;
  if (justStopped) Log::Warning("the local time moved: the server's stands still until the server answers");
  heartBeatTimer_ += GameClock().RealDelta();
  if (session.host.empty() || (heartBeatTimer_ <= HEART_BEAT_INTERVAL && !justStopped)) return;
  heartBeatTimer_ = 0;
  HeartBeat();
}

void APIManager::Listen(std::string_view type, Callback<const std::string&> onPush) {
  socket_->Listen(type, std::move(onPush));
}
void APIManager::InitWebsocket() { socket_->Open(); }
void APIManager::CloseWebsocket() { socket_->Close(); }
bool APIManager::WebsocketConnted() const { return socket_->Connected(); }

}  // namespace larkmoor
