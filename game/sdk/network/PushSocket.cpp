/*
 * Keeps a Socket.IO connection to the session's server, hands pushes to the callbacks listed for
 * their type, and carries requests whose answers return on the same line. Update drives it: it
 * closes on logout, lets the connection notice silence, and tries again after a spell without one.
 * Run needs a socket to exist when it starts, and then looks for its answer frame by frame.
 */
#include "game/sdk/network/PushSocket.h"

#include "engine/core/World.h"
#include "game/core/TextParse.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/protocol/Body.h"

namespace larkmoor {
namespace {

constexpr float ReconnectInterval = 10;  // seconds

template <class Event>
void Tell(LogLevel level, std::string_view line, CommonGameEventType report) {
  Log::Write(level, line);
  EventManager::TriggerInMainThread(Event{});  // afterwards: a listener may close the socket
  BIManager::SendCommonGameEvent(report);
}

void TellConnect() {
  Tell<SocketIOConnected>(LogLevel::Info, "SocketIO Connect", CommonGameEventType::SocketIoConnected);
}
void TellDisconnect() {
  Tell<SocketIODisconnected>(LogLevel::Info, "SocketIO Disconnect", CommonGameEventType::SocketIoDisconnected);
}
void TellError() { Tell<SocketIOError>(LogLevel::Warning, "SocketIO Error", CommonGameEventType::SocketIoError); }

// A string gives its bare characters, anything else its JSON text, so "7" and 7 read alike.
std::string TextOf(const Json& value) { return value.IsString() ? value.AsString() : value.Text(); }

}  // namespace

void PushSocket::Open() {
  if (Connected() || session_.host.empty() || session_.status != LoginStatus::LOGIN) return;
  if (!ConfigurationController::Instance().SocketIOEnabled) return;
  auto query = session_.Headers();
  query.emplace_back("x-encrypted", "true");
  // The session's token may be renewed while this connection lives on; answers that come over it
  // are judged by the one it was opened with.
  token_ = session_.token;
  const auto hear = [this](const SocketIO::Packet& event) { Hear(event); };
  // This also replaces a socket that has ended or is still trying to connect.
  socket_ = std::make_unique<SocketIO>(session_.host, query,
                                       SocketIO::Listener{TellConnect, TellDisconnect, TellError, hear});
}

void PushSocket::Close() {
  // Asked before the reset, because a SocketIO that is destroyed tells nobody: the disconnect has
  // to be reported here.
  const bool wasConnected = Connected();
  socket_.reset();
  if (wasConnected) TellDisconnect();
}

void PushSocket::Update() {
  if (session_.status == LoginStatus::LOGOUT) Close();  // what comes there is no longer this player's
  if (socket_) socket_->Update();
  closedFor_ = Connected() ? 0 : closedFor_ + GameClock().RealDelta();
  if (closedFor_ <= ReconnectInterval) return;
  // Set back even if Open then declines, so tries are at least ten seconds apart. An attempt that
  // hasn't connected by then is replaced by the next.
  closedFor_ = 0;
  Open();
}

void PushSocket::Listen(std::string_view type, Callback<const std::string&> onPush) {
  if (!pushCallbacks_.insert_or_assign(std::string(type), std::move(onPush)).second)
    Log::Info("push callback duplicated, replacing...");
}

void PushSocket::Hear(const SocketIO::Packet& event) {
  // For a push the second argument is its type, the key under which Listen stored the callback.
  const std::string name = event.arguments[0].AsString(), first = TextOf(event.arguments[1]);
  if (name == "/debug") Log::Info("websocket debug: " + first);
  if (name == "/error") Log::Warning("websocket error: " + first);
  if (name != "/push" || event.arguments[1].IsNull()) return;
  const auto found = pushCallbacks_.find(first);
  if (found == pushCallbacks_.end()) return Log::Warning("websocket push " + first + " no callbacks");
  found->second(*Body{event.body}.Open(session_.secret));
}

Routine PushSocket::Run(ApiCall& call) {
  Body body = Body::Seal(call.bytes, session_.secret, call.entry->gzip);
  // Shared with the callback, which the socket keeps until the acknowledgement comes: one that
  // arrives after the timeout still finds a place to write to.
  const auto answer = std::make_shared<std::optional<SocketIO::Packet>>();
  // If the socket isn't connected, Emit drops the message and the call ends by the timeout below.
  socket_->Emit(call.name, std::move(body.bytes), body.packed,
                [answer](const SocketIO::Packet& packet) { *answer = packet; });
  const double deadline = GameClock().RealTime() + call.Timeout();
  while (!*answer && GameClock().RealTime() < deadline) co_await NextFrame{};
  if (*answer) {
    Read(call, **answer);
  } else {
    call.outcome = {ErrorCode::HttpTimeoutError, "websocket timeout"};
  }
}

// Its arguments: the error's number, its text, the body, and whether that is packed.
void PushSocket::Read(ApiCall& call, const SocketIO::Packet& answer) {
  if (!call.ReadReply({answer.body, answer.arguments[3].AsBool()}, session_.secret)) return;
  const int number = CommonUtils::ParseExactly<int>(TextOf(answer.arguments[0])).value_or(int(ErrorCode::UnknownError));
  call.outcome = {ErrorCode(number), answer.arguments[1].AsString()};
  session_.Hear(call.outcome.code, token_);
  // Hear doesn't deal with this code, so its signal is raised here.
  if (call.outcome.code == ErrorCode::FacebookAuthExpireError) session_.onFacebookAuthExpire();
}

}  // namespace larkmoor
