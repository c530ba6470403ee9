#include "server/Shares.h"

#include "engine/core/Log.h"

namespace larkmoor::server {
namespace {

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS shares (
  what TEXT NOT NULL, sender TEXT NOT NULL, since INTEGER NOT NULL, amount INTEGER NOT NULL,
  PRIMARY KEY (what, sender)) WITHOUT ROWID)");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS shares_since ON shares (what, since)");

}  // namespace

bool Shares::Take(Call& call, std::string_view what, int64_t amount, int64_t most, int64_t period) {
  const std::string sender = call.sender.empty() ? "player " + std::to_string(call.player) : call.sender;
  call.db.Run("DELETE FROM shares WHERE what = ?1 AND (since <= ?2 OR since > ?3)", what, call.now - period, call.now);
  const auto row = call.db.First(R"(INSERT INTO shares VALUES (?, ?, ?, ?)
                                    ON CONFLICT DO UPDATE SET amount = amount + excluded.amount RETURNING amount)",
                                 what, sender, call.now, amount);
  const bool has = row->Number(0) - amount < most;
  if (!has) engine::Log::Warning(sender + " has had its share of " + std::string(what));
  return has;
}

}  // namespace larkmoor::server
