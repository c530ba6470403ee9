#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/net/WebSocket.h"
#include "engine/types/Json.h"

namespace larkmoor {
using namespace engine;

// One connection of the Socket.IO protocol (its fifth revision, that of servers from 3.0 on), over a websocket only.
// It doesn't come back by itself. Its listener may not destroy it in a callback; nobody hears of its destruction.
class SocketIO {
 public:
  struct Packet {
    Json arguments;    // an event's begin with its name
    std::string body;  // the first binary attachment
  };
  struct Listener {
    Callback<> onConnect, onDisconnect, onError;  // one of the last two ends it, by whether it was connected
    Callback<const Packet&> onEvent;
  };
  using Query = std::vector<std::pair<std::string, std::string>>;

  SocketIO(std::string_view host, const Query& query, Listener listener);  // "https://example.org"

  bool Connected() const { return connected_; }
  void Update();  // notices a server that has fallen silent
  // With two arguments, the body and a flag. The acknowledgement may never come.
  void Emit(std::string_view event, std::string body, bool flag, Callback<const Packet&> onAcknowledge);

 private:
  struct Incoming {
    Packet packet;
    std::optional<int> acknowledges;
    int attachments = 0, arrived = 0;
  };
  void HearText(std::string_view text);
  void HearPacket(char type, std::string_view rest);
  void HearAttachment(const std::string& bytes);
  void HandOver();
  void End();

  Listener listener_;
  std::optional<WebSocket> socket_;
  std::optional<Incoming> incoming_;  // while its attachments come
  std::map<int, Callback<const Packet&>> awaited_;
  int lastId_ = 0;
  bool connected_ = false;
  double heardAt_, longestSilence_;
};

}  // namespace larkmoor
