#include "server/Desk.h"

#include "engine/core/Log.h"
#include "server/Limits.h"
#include "server/Players.h"
#include "server/Sessions.h"

namespace larkmoor::server {

Desk::Answer Desk::Ask(const Route& route, std::string_view token, const Body& body, std::string sender) try {
  if (!route.entry->gzip && (body.packed || body.bytes.size() > Limits::PlainBody))
    return {{ErrorCode::ParameterError, "the body is packed or too long"}};
  auto bytes = body.Open(settings_.secret);
  const auto request = bytes ? route.read(*bytes) : nullptr;
  if (!request) {
    engine::Log::Warning("a request can't be read: most likely by a game with another secret than the server's");
    return {{ErrorCode::ParameterError, "the body is damaged"}};
  }
  bytes.reset();  // saves are long

  Transaction db(shared_);
  Call call = CallWith(db);
  call.sender = std::move(sender);
  Sessions::Recognize(call, token);
  db.Undo();  // it was only read, and what comes before the answer's first statement may take long
  if (!call.player && !route.entry->ignoreAuth) return {{ErrorCode::TokenExpireError, "the token isn't valid"}};
  Answer answer{request->Answer(call)};
  if (answer.outcome.code != ErrorCode::Success) db.Undo();
  Keep(call);
  answer.reply = request->ReplyBytes();
  return answer;
} catch (const Outcome& refusal) {
  return {refusal};
} catch (const std::exception& failure) {
  engine::Log::Error("the server fails at " + std::string(route.name) + ": " + failure.what());
  return {{ErrorCode::UnknownError, "the server has failed"}};
}

// Also that the player was here. A full disk keeps nobody from reading: then only the visit is lost.
void Desk::Keep(Call& call) {
  const auto keep = [&] {
    if (call.player) Players::NoteSeen(call);
    call.db.Keep();
  };
  call.db.HasChanges() ? keep() : void(engine::Guarded("noting a visit", keep));
}

// Pages only read, so there is nothing to keep, and what others fail to write is no fault of theirs.
Reply Desk::Ask(const Page& page, const Asked& asked) {
  Transaction db(shared_);
  Call call = CallWith(db);
  call.query = asked.query;
  return page.answer(call, std::string_view(asked.path).substr(page.path.size()));
}

}  // namespace larkmoor::server
