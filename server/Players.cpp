#include "server/Players.h"

#include <algorithm>
#include <cstdlib>

#include "server/Limits.h"
#include "server/Shares.h"

namespace larkmoor::server::Players {
namespace {

constexpr int64_t Minute = 60'000, Day = 24 * 60 * Minute;
constexpr int64_t Pause = 30 * Minute;

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS players (
  id INTEGER PRIMARY KEY AUTOINCREMENT, created INTEGER NOT NULL, seen INTEGER NOT NULL,
  previous_visit INTEGER NOT NULL, visits INTEGER NOT NULL, days INTEGER NOT NULL))");

// So many new ones, unless others have taken all places.
void Admit(Call& call, int count) {
  const auto last =
      call.db.First("SELECT created FROM players ORDER BY id DESC LIMIT 1 OFFSET ?", Limits::NewPlayersInMinute - 1);
  const bool crowd = last && std::abs(call.now - last->Number(0)) < Minute;
  const bool hasRoom = call.sender.empty() ||
                       (Shares::Take(call, "new players", count, Limits::NewPlayersInMinuteFromSender, Minute) &&
                        Shares::Take(call, "new players in a day", count, Limits::NewPlayersInDayFromSender, Day));
  if (crowd || !hasRoom) throw Outcome{ErrorCode::UnknownError, "too many new players at once"};
}

}  // namespace

void RefuseCrowds(Call& call) { Admit(call, 0); }

int64_t Create(Call& call) {
  Admit(call, 1);
  return call.db.First("INSERT INTO players VALUES (NULL, ?1, ?1, ?1, 1, 1) RETURNING id", call.now)->Number(0);
}

void NoteSeen(Call& call) {
  const int64_t seen = call.db.First("SELECT seen FROM players WHERE id = ?", call.player).value().Number(0);
  if (std::abs(call.now - seen) < Minute) return;  // not worth a write
  const Visits visits = VisitsOf(call);
  call.db.Run("UPDATE players SET seen = ?, previous_visit = ?, visits = ?, days = ? WHERE id = ?", call.now,
              visits.previous, visits.count, visits.days, call.player);
}

// The last may have been noted while the date was wrong. One from the future is forgotten.
Visits VisitsOf(Call& call) {
  const auto row =
      call.db.First("SELECT created, previous_visit, visits, days, seen FROM players WHERE id = ?", call.player)
          .value();
  Visits visits{row.Number(0), std::min(row.Number(1), call.now), row.Number(2), row.Number(3)};
  const int64_t seen = row.Number(4);
  if (call.now - seen >= Pause) visits.previous = seen, ++visits.count;
  if (call.now / Day > seen / Day) ++visits.days;
  return visits;
}

}  // namespace larkmoor::server::Players
