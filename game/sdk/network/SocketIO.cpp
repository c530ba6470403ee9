/*
 * Speaks Socket.IO over one websocket: it answers greetings and pings, numbers outgoing events and
 * matches acknowledgements to them. Text goes through HearText to HearPacket; a packet with
 * attachments waits in `incoming_` until HearAttachment has counted the last, and HandOver passes
 * it on. Silence, a refusal and a closed socket all lead to End, which reports once. Silence is
 * noticed only while Update is being called.
 */
#include "game/sdk/network/SocketIO.h"

#include <charconv>

#include "engine/core/World.h"
#include "engine/net/Digest.h"

namespace larkmoor {
namespace {

constexpr double SilenceBeforeGreeting = 20;  // seconds

// A text begins with one of these. That of a message goes on with the type of its packet.
namespace Frame {
constexpr char Open = '0', Close = '1', Ping = '2', Pong = '3', Message = '4';
}
namespace PacketType {
constexpr char Connect = '0', Disconnect = '1', Event = '2', Ack = '3', Refused = '4', BinaryEvent = '5',
               BinaryAck = '6';
}

std::string Escaped(std::string_view text) {
  std::string escaped;
  // The cast matters: isalnum is undefined for negative values, which bytes above 127 are where
  // char is signed.
  for (char c : text) escaped += std::isalnum(uint8_t(c)) || c == '-' ? std::string(1, c) : "%" + ToHex({&c, 1});
  return escaped;
}

// Takes a number off the front: "51-" gives 51 and leaves "-". Without one the text stays as it
// was.
std::optional<int> TakeNumber(std::string_view& text) {
  int number;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc()) return {};
  text.remove_prefix(end - text.data());
  return number;
}

}  // namespace

SocketIO::SocketIO(std::string_view host, const Query& query, Listener listener)
    : listener_(std::move(listener)), heardAt_(GameClock().RealTime()), longestSilence_(SilenceBeforeGreeting) {
  // Only "http" is cut off, so http turns into ws and https into wss. The host must therefore
  // begin with it; the 1 is the literal's closing zero.
  std::string url = "ws" + std::string(host.substr(std::size("http") - 1)) + "/socket.io/?EIO=4&transport=websocket";
  for (const auto& [name, value] : query) url += "&" + Escaped(name) + "=" + Escaped(value);
  const auto hear = [this](const std::string& message, bool binary) {
    heardAt_ = GameClock().RealTime();
    binary ? HearAttachment(message) : HearText(message);
  };
  socket_.emplace(std::move(url), WebSocket::Listener{hear, [this] { End(); }});
}

void SocketIO::Update() {
  if (GameClock().RealTime() - heardAt_ > longestSilence_) End();
}

void SocketIO::Emit(std::string_view event, std::string body, bool flag, Callback<const Packet&> onAcknowledge) {
  // Dropped without a word: the callback isn't called.
  if (!connected_) return;
  awaited_[++lastId_] = std::move(onAcknowledge);
  const Json arguments = Json::Array{event, Json().Set("_placeholder", true).Set("num", 0), flag};
  // The first request goes out as `451-1[...]`: a message, a binary event, one attachment, id 1.
  // The body must follow at once, as the next binary message is taken for that attachment.
  socket_->Send(std::string{Frame::Message, PacketType::BinaryEvent} + "1-" + std::to_string(lastId_) +
                arguments.Text());
  socket_->Send(std::move(body), true);
}

void SocketIO::HearText(std::string_view text) {
  if (text.starts_with(Frame::Open)) {
    const Json greeting = Json::Parse(text.substr(1));
    // Both come in milliseconds: 25000 and 20000 allow 45 seconds of silence.
    longestSilence_ = (greeting["pingInterval"].AsDouble() + greeting["pingTimeout"].AsDouble()) / 1000;
    socket_->Send({Frame::Message, PacketType::Connect});
  } else if (text.starts_with(Frame::Ping)) {
    socket_->Send({Frame::Pong});
  } else if (text.starts_with(Frame::Close)) {
    End();
  } else if (text.starts_with(Frame::Message) && text.size() > 1) {
    HearPacket(text[1], text.substr(2));
  }
}

// Such as `451-["/push","SListMail",{...}]`: the number of attachments, an id if it has one, the arguments.
void SocketIO::HearPacket(char type, std::string_view rest) {
  using namespace PacketType;
  if (type == Connect && !std::exchange(connected_, true)) listener_.onConnect();
  if (type == Disconnect || type == Refused) End();
  if (type != Event && type != Ack && type != BinaryEvent && type != BinaryAck) return;
  // A packet that still waits for attachments is given up when the next one comes.
  incoming_ = Incoming{};
  if (type == BinaryEvent || type == BinaryAck) {
    incoming_->attachments = TakeNumber(rest).value_or(0);
    if (rest.starts_with('-')) rest.remove_prefix(1);
  }
  // In `461-7[...]` the 1 has been taken above and this is 7, the id that Emit gave out. An
  // event's own id is read past and not used.
  const auto id = TakeNumber(rest);
  if (type == Ack || type == BinaryAck) incoming_->acknowledges = id.value_or(0);
  incoming_->packet.arguments = Json::Parse(rest);
  if (incoming_->attachments <= 0) HandOver();
}

void SocketIO::HearAttachment(const std::string& bytes) {
  if (!incoming_) return;
  // Later attachments are counted, but their bytes are not kept.
  if (incoming_->arrived++ == 0) incoming_->packet.body = bytes;
  if (incoming_->arrived == incoming_->attachments) HandOver();
}

void SocketIO::HandOver() {
  const Incoming whole = *std::exchange(incoming_, {});
  if (!whole.acknowledges) return listener_.onEvent(whole.packet);
  // Extracting removes the callback, so a repeated acknowledgement does nothing, and neither does
  // an unknown id.
  if (const auto awaited = awaited_.extract(*whole.acknowledges)) awaited.mapped()(whole.packet);
}

void SocketIO::End() {
  if (!socket_) return;
  // Both the socket and `connected_` are cleared before the listener hears of it, so a second call
  // returns at once. Callbacks still awaited are not called.
  socket_.reset();
  std::exchange(connected_, false) ? listener_.onDisconnect() : listener_.onError();
}

}  // namespace larkmoor
