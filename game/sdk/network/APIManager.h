#pragma once
#include <deque>
#include <memory>

#include "game/core/Manager.h"
#include "game/sdk/network/ApiCall.h"
#include "game/sdk/network/ApiSession.h"
#include "game/sdk/network/ServerTime.h"

namespace larkmoor {

class HttpRoute;
class PushSocket;

// The game's one line to its server. The messages are in game/sdk/protocol; docs/server.md tells more.
//
//   APIManager::Instance().Send(CListMail{}, {this, &MailModel::OnMails},  // void OnMails(const SListMail&)
//                               [](const ApiError& error) { Log::Warning("no mail: " + error.Text()); });
class APIManager : public Manager<APIManager> {
 public:
  static constexpr float HEART_BEAT_INTERVAL = 60;  // seconds

  APIManager();
  ~APIManager() override;

  // Until then the game is offline. An address that isn't safe is refused.
  void Connect(const std::string& address, const std::string& secret);

  // Exactly one of the callbacks comes, in a later frame, unless its owner is gone by then. Nothing is tried twice.
  // A request that needs a login waits for one that is under way. Without a server all end with NetworkError.
  template <class Request>
  void Send(const Request& request, typename ApiCallOf<Request>::OnResponse onResponse = {},
            typename ApiCallOf<Request>::OnError onError = {}) {
    Begin(std::make_shared<ApiCallOf<Request>>(request, std::move(onResponse), std::move(onError)));
  }
  void Begin(std::shared_ptr<ApiCall> call);

  // Milliseconds since 1970: the clock for all that a player could gain from by setting the device's.
  int64_t GetServerTime() const { return time_.Now(); }
  int64_t GetLastSyncServerTime() const { return time_.LastSync(); }  // 0 until the server has told it
  void SaveServerTime(int64_t milliseconds) { time_.Save(milliseconds); }
  void HeartBeat();   // asks for it now
  void AskForTime();  // the same, but at most twice a minute

  bool HasNetwork() const { return hasNetwork_; }  // there is a server, and a way to it

  ApiSession session;
  LoginStatus loginStatus() const { return session.status; }
  bool HasLogin() const { return session.status == LoginStatus::LOGIN; }
  void Clear() { session.onClear(); }  // logs out, on this device only

  // Hears the messages of this type that the server sends by itself, in place of whoever heard them before.
  template <class Pushed>
  void OnPush(Callback<const Pushed&> callback) {
    Listen(Pushed::RecordName_(), [this, callback](const std::string& bytes) {
      Pushed message;
      if (!FromWire(message, bytes)) return Log::Warning("a damaged push is dropped");
      pushes_.push_back({Pushed::RecordName_(), [callback, message] { callback(message); }});
    });
  }
  void InitWebsocket();
  void CloseWebsocket();
  bool WebsocketConnted() const;

  void OnUpdate() override;

 private:
  struct Delivery {
    std::string_view name;
    std::function<void()> run;
  };
  void Listen(std::string_view type, Callback<const std::string&> onPush);
  Routine Run(std::shared_ptr<ApiCall> call);
  void LookAtNetwork();
  void KeepTime();

  ServerTime time_;
  std::unique_ptr<HttpRoute> http_;
  std::unique_ptr<PushSocket> socket_;
  std::deque<Delivery> pushes_, replies_, errors_;  // one of each in a frame, so that a burst makes none long
  float networkTimer_ = 0, heartBeatTimer_ = 0;
  double mayAskAt_ = 0;
  bool hasNetwork_ = false, timeStopped_ = false;
};

}  // namespace larkmoor
