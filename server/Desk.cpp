#include "server/Desk.h"

#include "engine/core/Log.h"
#include "server/Players.h"
#include "server/Sessions.h"

namespace larkmoor::server {

Desk::Answer Desk::Ask(const Route& route, std::string_view token, const Body& body) try {
  const auto request = body.Open(settings_.secret);
  if (!request) return {{ErrorCode::ParameterError, "the body doesn't unpack"}};

  std::lock_guard lock(guard_);
  Call call{Open(), settings_.now(), settings_.secret, settings_.content};
  Database::Transaction transaction(call.db);
  call.player = Sessions::PlayerOf(call, token);
  if (!call.player && !route.entry->ignoreAuth) return {{ErrorCode::TokenExpireError, "the token isn't valid"}};
  if (call.player) Players::NoteSeen(call);
  Answer answer;
  answer.outcome = route.answer(call, *request, answer.reply);
  if (answer.outcome.code == ErrorCode::Success) transaction.Commit();
  return answer;
} catch (const std::exception& failure) {
  engine::Log::Error("the server fails at " + std::string(route.name) + ": " + failure.what());
  return {{ErrorCode::UnknownError, "the server has failed"}};
}

Database& Desk::Open() {
  if (db_) return *db_;
  auto db = std::make_unique<Database>(settings_.data / "server.db");
  Database::Transaction transaction(*db);
  for (const Sql& table : Routes::Tables()) db->Run(table);
  transaction.Commit();
  return *(db_ = std::move(db));
}

}  // namespace larkmoor::server
