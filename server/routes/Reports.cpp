#include "game/sdk/protocol/Bi.h"
#include "server/DeviceIds.h"
#include "server/Limits.h"
#include "server/Rounds.h"
#include "server/Shares.h"

namespace larkmoor::server {
namespace {

constexpr int DaysKept = 30;

// A report's id is how many bytes had come when it was in, so the oldest ones over the limit are found at once.
// Reports may come before a login, so `player` is 0 for some; the id within a report is only what it claims.
SERVER_TABLE(
    "CREATE TABLE IF NOT EXISTS reports (id INTEGER PRIMARY KEY, received INTEGER NOT NULL, player INTEGER NOT NULL, "
    "message BLOB NOT NULL)");
// The days on which any came, and the last report before each. Old ones go by how many days have followed, not by their
// dates: a clock that was wrong for a moment must not cost more than a day of them.
SERVER_TABLE("CREATE TABLE IF NOT EXISTS report_days (day INTEGER PRIMARY KEY, last_before INTEGER NOT NULL)");

Outcome SendEvents(Call& call, const CSendEvents& request, SSendEvents&) {
  if (request.BiEvents.size() > Limits::ReportsInBatch) return {ErrorCode::ParameterError, "the batch is too large"};
  std::vector<std::string> messages;
  int64_t bytes = 0;
  for (BiEvent event : request.BiEvents) {
    DeviceIds::HideIn(event);
    std::string message = ToWire(event);
    // Refusing the batch would lose the others, too.
    if (event.PayloadType.empty() || message.size() > Limits::Report) continue;
    bytes += int64_t(message.size());
    messages.push_back(std::move(message));
  }
  if (messages.empty()) return {};
  if (!Shares::Take(call, "reports", bytes, Limits::ReportsInDay, Day))  // or theirs would push out all others
    return {};  // a refusal would bring the same ones again, five times

  // They go on from where they were, even if an operator has cleared the table.
  const auto last = call.db.First(
      "SELECT coalesce(max(id), 0) FROM "
      "(SELECT max(id) AS id FROM reports UNION SELECT max(last_before) FROM report_days)");
  int64_t id = last->Number(0);
  call.db.Run("INSERT OR IGNORE INTO report_days VALUES (?, ?)", call.now / Day, id);
  for (const std::string& message : messages) {
    id += int64_t(message.size());
    call.db.Run("INSERT INTO reports VALUES (?, ?, ?, CAST(? AS BLOB))", id, call.now, call.player, message);
  }
  call.db.Run("DELETE FROM reports WHERE id <= ?", id - call.settings.reportBytes);
  if (const auto oldest = call.db.First(
          "SELECT last_before FROM report_days ORDER BY last_before DESC LIMIT 1 OFFSET ?", DaysKept - 1)) {
    call.db.Run("DELETE FROM reports WHERE id <= ?", oldest->Number(0));
    call.db.Run("DELETE FROM report_days WHERE last_before < ?", oldest->Number(0));
  }
  return {};
}
ROUTE(SendEvents);

}  // namespace
}  // namespace larkmoor::server
