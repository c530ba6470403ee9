#include "server/Support.h"

#include <algorithm>
#include <ctime>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/sdk/protocol/PlayerId.h"
#include "game/sdk/protocol/UserComplain.h"
#include "server/Limits.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// `about` is what the game says of itself and its device.
SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS support_letters (
  id INTEGER PRIMARY KEY, player INTEGER NOT NULL, reply INTEGER NOT NULL, text TEXT NOT NULL, email TEXT NOT NULL,
  about TEXT NOT NULL, written INTEGER NOT NULL, seen INTEGER NOT NULL))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS support_letters_of ON support_letters (player, reply, seen)");

int LengthOf(std::string_view text) {
  int length = 0;
  for (size_t at = 0; at < text.size(); ++length) engine::NextCharacter(text, at);
  return length;
}

Outcome SendUserComplainMessage(Call& call, const CSendUserComplainMessage& request, SSendUserComplainMessage&) {
  const UserComplainMessage letter = request.Message.value_or(UserComplainMessage());
  const std::string about = "level " + std::to_string(letter.LastLevel) + ", " + letter.DeviceType + " " +
                            letter.DeviceModel + ", " + letter.DeviceMemory + " MB, " + letter.NetworkType +
                            ", version " + letter.NativeVersion + " " + letter.ResVersion;
  if (letter.Message.empty() || LengthOf(letter.Message) > Limits::LetterCharacters ||
      letter.Email.size() > Limits::LetterNote || about.size() > Limits::LetterNote)
    return {ErrorCode::ParameterError, "the letter is empty or too long"};
  const auto today =
      call.db.First("SELECT count(*) FROM support_letters WHERE player = ? AND reply = 0 AND written > ?", call.player,
                    call.now - Day);
  if (today->Number(0) >= Limits::LettersInDay) return {ErrorCode::ParameterError, "too many letters in a day"};
  call.db.Run("INSERT INTO support_letters VALUES (NULL, ?, 0, ?, ?, ?, ?, 1)", call.player, letter.Message,
              letter.Email, about, call.now);
  call.db.Run(R"(DELETE FROM support_letters WHERE player = ?1 AND id NOT IN
                 (SELECT id FROM support_letters WHERE player = ?1 ORDER BY id DESC LIMIT ?2))",
              call.player, Limits::Letters);
  return {};
}
ROUTE(SendUserComplainMessage);

// The latest ones, the oldest first. Replies among them are no news from now on.
Outcome ListUserComplainMessage(Call& call, const CListUserComplainMessage&, SListUserComplainMessage& reply) {
  for (const auto& row :
       call.db.Run("SELECT text, reply, written, email FROM support_letters WHERE player = ? ORDER BY id DESC LIMIT ?",
                   call.player, Limits::Letters)) {
    reply.Messages.push_back(
        {.PlayerId = uint64_t(call.player),
         .Message = row.Text(0),
         .MessageType = row.Number(1) ? UserComplainMessageType::Reply : UserComplainMessageType::Complain,
         .CreatedAt = uint64_t(row.Number(2)),
         .Email = row.Text(3)});
  }
  std::ranges::reverse(reply.Messages);
  engine::Guarded("noting that letters were read", [&] {  // a full disk keeps nobody from reading them
    call.db.Run("UPDATE support_letters SET seen = 1 WHERE player = ? AND reply = 1 AND seen = 0", call.player);
    call.db.Keep();
  });
  return {};
}
ROUTE(ListUserComplainMessage);

// The home screen asks each time it opens.
Outcome CheckUserComplainMessage(Call& call, const CCheckUserComplainMessage&, SCheckUserComplainMessage& reply) {
  reply.Result = call.db.First("SELECT 1 FROM support_letters WHERE player = ? AND reply = 1 AND seen = 0", call.player)
                     .has_value();
  return {};
}
ROUTE(CheckUserComplainMessage);

// Players' words must not steer the operator's terminal.
std::string Harmless(std::string_view text) {
  std::string harmless;
  for (size_t at = 0; at < text.size();) {
    const size_t begin = at;
    const char32_t character = engine::NextCharacter(text, at);
    const bool control = character < 32 || (character >= 127 && character < 160) || character == 0xFFFD;
    harmless += control ? " " : text.substr(begin, at - begin);
  }
  return harmless;
}

std::unique_ptr<Database> Opened(const std::filesystem::path& data) {
  const auto file = data / "server.db";
  if (!std::filesystem::exists(file)) throw std::runtime_error("there is no " + file.string());
  return Schema::Open(file, false);
}

}  // namespace

std::string Support::OpenLetters(const std::filesystem::path& data) {
  std::string text;
  for (const auto& row : Opened(data)->Run(R"(
         SELECT player, written, text, email, about FROM support_letters AS letter WHERE reply = 0 AND id >
           (SELECT coalesce(max(id), 0) FROM support_letters WHERE player = letter.player AND reply = 1) ORDER BY id)")) {
    const std::time_t written = row.Number(1) / 1000;
    char day[32];
    std::strftime(day, sizeof day, "%F %R", std::gmtime(&written));
    text += PlayerId::Shown(uint64_t(row.Number(0))) + "  " + day + "  " + Harmless(row.Text(3)) + "\n  " +
            Harmless(row.Text(2)) + "\n  (" + Harmless(row.Text(4)) + ")\n";
  }
  return text;
}

bool Support::Reply(const std::filesystem::path& data, uint64_t player, std::string_view text, int64_t now) {
  return Opened(data)
      ->First(R"(INSERT INTO support_letters SELECT NULL, ?1, 1, ?2, '', '', ?3, 0
                 WHERE EXISTS (SELECT 1 FROM support_letters WHERE player = ?1) RETURNING id)",
              int64_t(player), text, now)
      .has_value();
}

}  // namespace larkmoor::server
