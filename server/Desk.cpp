#include "server/Desk.h"

#include "engine/core/Log.h"
#include "server/Players.h"
#include "server/Sessions.h"

namespace larkmoor::server {

Desk::Answer Desk::Ask(const Route& route, std::string_view token, const Body& body) try {
  const auto bytes = body.Open(settings_.secret);
  if (!bytes) return {{ErrorCode::ParameterError, "the body doesn't unpack"}};
  const auto request = route.read(*bytes);
  if (!request) return {{ErrorCode::ParameterError, "the body is damaged"}};

  Transaction db(shared_);
  Call call = CallWith(db);
  Recognize(call, token);
  if (!call.player && !route.entry->ignoreAuth) return {{ErrorCode::TokenExpireError, "the token isn't valid"}};
  Answer answer;
  answer.outcome = request->Answer(call);
  if (answer.outcome.code == ErrorCode::Success) db.Keep();
  answer.reply = request->ReplyBytes();
  return answer;
} catch (const Outcome& refusal) {
  return {refusal};
} catch (const std::exception& failure) {
  engine::Log::Error("the server fails at " + std::string(route.name) + ": " + failure.what());
  return {{ErrorCode::UnknownError, "the server has failed"}};
}

// A full disk keeps nobody from reading, so a visit that can't be noted is none.
void Desk::Recognize(Call& call, std::string_view token) {
  Transaction db(shared_);
  Call own = CallWith(db);
  Sessions::Recognize(own, token);
  if (own.player) {
    engine::Guarded("noting a visit", [&] {
      Players::NoteSeen(own);
      db.Keep();
    });
  }
  call.player = own.player;
  call.session = own.session;
}

Reply Desk::Ask(const Page& page, const Asked& asked) {
  Transaction db(shared_);
  Call call = CallWith(db);
  call.query = asked.query;
  Reply reply = page.answer(call, std::string_view(asked.path).substr(page.path.size()));
  db.Keep();
  return reply;
}

}  // namespace larkmoor::server
