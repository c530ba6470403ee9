#pragma once
#include <memory>
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// One connection to a ws:// or wss:// address, whose certificate is verified. It runs on a thread of its own and makes
// nobody wait. Use it on the main thread; callbacks come there, in a later frame, and none once it is destroyed.
class WebSocket {
 public:
  static constexpr size_t LongestMessage = 8 << 20;  // a longer one ends the connection

  struct Listener {
    Callback<const std::string& /*message*/, bool /*binary*/> onMessage;
    Callback<> onEnd;  // once: it is lost, or never came about
  };
  WebSocket(std::string url, Listener listener);
  WebSocket(const WebSocket&) = delete;
  ~WebSocket();

  void Send(std::string message, bool binary = false);  // in order, as soon as it can

 private:
  class Connection;
  std::shared_ptr<Listener> listener_;
  std::shared_ptr<Connection> connection_;
};

}  // namespace engine
