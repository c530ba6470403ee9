#include "server/Sessions.h"

#include "engine/net/Digest.h"
#include "engine/platform/RandomId.h"

namespace larkmoor::server::Sessions {
using namespace engine;

namespace {

struct SessionRules {
  RECORD(SessionRules)
  FIELD(TokenMinutes, int64_t) = 0;
  FIELD(SessionsPerPlayer, int) = 0;
};

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS sessions (
  refresh_token TEXT PRIMARY KEY, token TEXT NOT NULL UNIQUE, player INTEGER NOT NULL, expires INTEGER NOT NULL,
  device TEXT NOT NULL DEFAULT ''))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS sessions_of_player ON sessions (player)");

// The refresh token stays the same, or a reply that is lost on its way would log the player out.
Tokens Issue(Call& call, const std::string& refreshToken, const std::string& device) {
  const auto rules = call.Read<SessionRules>("sessions");
  const Tokens tokens{RandomId(), refreshToken, rules.TokenMinutes * 60'000};
  call.db.Run("REPLACE INTO sessions VALUES (?, ?, ?, ?, ?)", Digest::Sha256(refreshToken),
              Digest::Sha256(tokens.token), call.player, call.now + tokens.lifetime, device);
  call.db.Run(R"(DELETE FROM sessions WHERE rowid IN
                 (SELECT rowid FROM sessions WHERE player = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?))",
              call.player, std::max(1, rules.SessionsPerPlayer));
  return tokens;
}

}  // namespace

Tokens Begin(Call& call, const std::string& device) { return Issue(call, RandomId(), device); }

std::optional<Tokens> Renew(Call& call, const std::string& refreshToken) {
  const auto row =
      call.db.First("SELECT player, device FROM sessions WHERE refresh_token = ?", Digest::Sha256(refreshToken));
  if (!row) return {};
  call.player = row->Number(0);
  return Issue(call, refreshToken, row->Text(1));
}

void Recognize(Call& call, std::string_view token) {
  const auto row = call.db.First("SELECT player, refresh_token FROM sessions WHERE token = ? AND expires > ?",
                                 Digest::Sha256(token), call.now);
  if (row) call.player = row->Number(0), call.session = row->Text(1);
}

std::string DeviceOf(Call& call) {
  const auto row = call.db.First("SELECT device FROM sessions WHERE refresh_token = ?", call.session);
  return row ? row->Text(0) : "";
}

void EndOthers(Call& call) {
  call.db.Run("DELETE FROM sessions WHERE player = ? AND refresh_token <> ?", call.player, call.session);
}

}  // namespace larkmoor::server::Sessions
