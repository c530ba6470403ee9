#include "game/sdk/protocol/Bi.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

constexpr int64_t MostKept = 50'000;  // the server inside the game must not fill a player's disk
constexpr size_t MostInBatch = 1024, MostBytes = 16 * 1024;

// Reports may come before a login, so `player` is 0 for some; the id within a report is only what it claims.
SERVER_TABLE(
    "CREATE TABLE IF NOT EXISTS reports (id INTEGER PRIMARY KEY, received INTEGER NOT NULL, player INTEGER NOT NULL, "
    "message BLOB NOT NULL)");

Outcome SendEvents(Call& call, const CSendEvents& request, SSendEvents&) {
  if (request.BiEvents.size() > MostInBatch) return {ErrorCode::ParameterError, "the batch is too large"};
  for (const BiEvent& event : request.BiEvents) {
    const std::string bytes = ToWire(event);
    if (bytes.size() > MostBytes) continue;  // refusing it would lose the others, too
    call.db.Run("INSERT INTO reports VALUES (NULL, ?, ?, CAST(? AS BLOB))", call.now, call.player, bytes);
  }
  call.db.Run("DELETE FROM reports WHERE id <= (SELECT max(id) FROM reports) - ?", MostKept);
  return {};
}
ROUTE(SendEvents);

}  // namespace
}  // namespace larkmoor::server
