#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/core/Routine.h"
#include "game/sdk/network/ApiCall.h"
#include "game/sdk/network/ApiSession.h"
#include "game/sdk/network/SocketIO.h"

namespace larkmoor {

// The line on which the server speaks first. It is kept open while the player is logged in and the deployment has one.
class PushSocket {
 public:
  explicit PushSocket(const ApiSession& session) : session_(session) {}

  void Open();   // if it should be, and isn't
  void Close();  // it comes back within ten seconds, with the token of that time
  bool Connected() const { return socket_ && socket_->Connected(); }
  void Update();

  void Listen(std::string_view type, Callback<const std::string& /*bytes*/> onPush);
  Routine Run(ApiCall& call);  // a request that takes this way

 private:
  void Hear(const SocketIO::Packet& event);
  void Read(ApiCall& call, const SocketIO::Packet& answer);

  const ApiSession& session_;
  std::unique_ptr<SocketIO> socket_;
  std::string token_;  // with which it was opened
  std::map<std::string, Callback<const std::string&>, std::less<>> pushCallbacks_;
  float closedFor_ = 0;
};

}  // namespace larkmoor
