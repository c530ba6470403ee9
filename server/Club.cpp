#include "server/Club.h"

#include <cstdlib>

#include "server/Password.h"

namespace larkmoor::server {
namespace {

constexpr int64_t MostTries = 10, Rest = 15 * 60'000;

// `tries` are those since `tried`.
SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS social (
  name TEXT PRIMARY KEY, player INTEGER NOT NULL UNIQUE, password TEXT NOT NULL DEFAULT '',
  tries INTEGER NOT NULL DEFAULT 0, tried INTEGER NOT NULL DEFAULT 0))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS social_in_any_case ON social (name COLLATE NOCASE)");
// By which friends name each other.
SERVER_TABLE("CREATE TABLE IF NOT EXISTS social_ids (id TEXT PRIMARY KEY, name TEXT NOT NULL) WITHOUT ROWID");

}  // namespace

int64_t Club::OwnerOf(Call& call, const std::string& name) {
  const auto row =
      call.db.First("SELECT player FROM social WHERE name = ? COLLATE NOCASE ORDER BY name = ? DESC", name, name);
  return row ? row->Number(0) : 0;
}

std::string Club::NameOf(Call& call) {
  const auto row = call.db.First("SELECT name FROM social WHERE player = ?", call.player);
  return row ? row->Text(0) : "";
}

int64_t Club::PlayerWith(Call& call, const std::string& id) {
  const auto row = call.db.First("SELECT player FROM social JOIN social_ids USING (name) WHERE id = ?", id);
  return row ? row->Number(0) : 0;
}

bool Club::Opens(Call& call, const SocialAccount& account, bool known) {
  const auto found = call.db.First("SELECT password, tries, tried FROM social WHERE name = ?", account.name);
  if (!found) return false;  // the capitals differ
  const auto& row = *found;
  if (row.Text(0).empty()) {
    if (known && !account.proof.empty())
      call.db.Run("UPDATE social SET password = ? WHERE name = ?", PasswordFor(call, account), account.name);
    return known;
  }
  const bool rested = std::abs(call.now - row.Number(2)) >= Rest;
  if (!rested && row.Number(1) >= (known ? 2 * MostTries : MostTries)) return false;  // strangers lock no owner out
  // It counts before it is checked, or many at once would be as one.
  call.db.Run("UPDATE social SET tries = ?, tried = ? WHERE name = ?", rested ? 1 : row.Number(1) + 1,
              rested ? call.now : row.Number(2), account.name);
  call.db.Keep();
  if (!Password::Fits(account.proof, row.Text(0))) return false;
  call.db.Run("UPDATE social SET tries = 0 WHERE name = ?", account.name);
  return true;
}

std::string Club::PasswordFor(Call& call, const SocialAccount& account) {
  call.db.Keep();
  return account.proof.empty() ? "" : Password::Hidden(account.proof);
}

void Club::Bind(Call& call, const SocialAccount& account, const std::string& password) {
  call.db.Run("INSERT INTO social (name, player, password) VALUES (?, ?, ?)", account.name, call.player, password);
  call.db.Run("REPLACE INTO social_ids VALUES (?, ?)", account.Id(), account.name);
}

void Club::Unbind(Call& call) {
  call.db.Run("DELETE FROM social_ids WHERE name = (SELECT name FROM social WHERE player = ?)", call.player);
  call.db.Run("DELETE FROM social WHERE player = ?", call.player);
}

void Club::NoteIds(Database& db) {
  for (const auto& row : db.Run("SELECT name FROM social"))
    db.Run("REPLACE INTO social_ids VALUES (?, ?)", SocialAccount{row.Text(0)}.Id(), row.Text(0));
}

void Club::RemoveUseless(Database& db) {
  db.Run("DELETE FROM social WHERE length(CAST(name AS BLOB)) > ?", int64_t(SocialAccount::LongestName));
  db.Run("DELETE FROM social_ids WHERE name NOT IN (SELECT name FROM social)");
}

}  // namespace larkmoor::server
