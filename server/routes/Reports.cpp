#include "game/sdk/protocol/Bi.h"
#include "server/DeviceIds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

constexpr int64_t LongestKept = 30 * 24 * 3'600'000ll;  // milliseconds
constexpr size_t MostInBatch = 1024, MostBytes = 16 * 1024;

// A report's id is how many bytes had come when it was in, so the oldest ones over the limit are found at once.
// Reports may come before a login, so `player` is 0 for some; the id within a report is only what it claims.
SERVER_TABLE(
    "CREATE TABLE IF NOT EXISTS reports (id INTEGER PRIMARY KEY, received INTEGER NOT NULL, player INTEGER NOT NULL, "
    "message BLOB NOT NULL)");

Outcome SendEvents(Call& call, const CSendEvents& request, SSendEvents&) {
  if (request.BiEvents.size() > MostInBatch) return {ErrorCode::ParameterError, "the batch is too large"};
  std::vector<std::string> messages;
  for (BiEvent event : request.BiEvents) {
    DeviceIds::HideIn(event);
    messages.push_back(ToWire(event));
    // Refusing the batch would lose the others, too.
    if (event.PayloadType.empty() || messages.back().size() > MostBytes) messages.pop_back();
  }
  if (messages.empty()) return {};

  int64_t id = call.db.First("SELECT coalesce(max(id), 0) FROM reports")->Number(0);
  for (const std::string& message : messages) {
    id += int64_t(message.size());
    call.db.Run("INSERT INTO reports VALUES (?, ?, ?, CAST(? AS BLOB))", id, call.now, call.player, message);
  }
  call.db.Run("DELETE FROM reports WHERE id <= ?", id - call.settings.reportBytes);
  call.db.Run("DELETE FROM reports WHERE id < (SELECT id FROM reports WHERE received > ? ORDER BY id LIMIT 1)",
              call.now - LongestKept);
  return {};
}
ROUTE(SendEvents);

}  // namespace
}  // namespace larkmoor::server
