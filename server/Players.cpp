#include "server/Players.h"

#include <cstdlib>

namespace larkmoor::server::Players {
namespace {

constexpr int64_t Minute = 60'000, Day = 24 * 60 * Minute;
constexpr int64_t Pause = 30 * Minute;
constexpr int64_t MostInMinute = 300;  // new ones; a game tries again in half a minute

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS players (
  id INTEGER PRIMARY KEY AUTOINCREMENT, created INTEGER NOT NULL, seen INTEGER NOT NULL,
  previous_visit INTEGER NOT NULL, visits INTEGER NOT NULL, days INTEGER NOT NULL))");

}  // namespace

void RefuseCrowds(Call& call) {
  const auto last = call.db.First("SELECT created FROM players ORDER BY id DESC LIMIT 1 OFFSET ?", MostInMinute - 1);
  if (last && std::abs(call.now - last->Number(0)) < Minute)
    throw Outcome{ErrorCode::UnknownError, "too many new players at once"};
}

int64_t Create(Call& call) {
  RefuseCrowds(call);
  return call.db.First("INSERT INTO players VALUES (NULL, ?1, ?1, ?1, 1, 1) RETURNING id", call.now)->Number(0);
}

void NoteSeen(Call& call) {
  const int64_t seen = call.db.First("SELECT seen FROM players WHERE id = ?", call.player).value().Number(0);
  if (call.now - seen < Minute) return;  // not worth a write
  if (call.now - seen >= Pause)
    call.db.Run("UPDATE players SET previous_visit = seen, visits = visits + 1 WHERE id = ?", call.player);
  const int newDay = call.now / Day != seen / Day;
  call.db.Run("UPDATE players SET seen = ?, days = days + ? WHERE id = ?", call.now, newDay, call.player);
}

Visits VisitsOf(Call& call) {
  const auto row =
      call.db.First("SELECT created, previous_visit, visits, days FROM players WHERE id = ?", call.player).value();
  return {row.Number(0), row.Number(1), row.Number(2), row.Number(3)};
}

}  // namespace larkmoor::server::Players
