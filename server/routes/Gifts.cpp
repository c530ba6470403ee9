// Energy that friends from the Club send each other, or ask for.
#include "game/sdk/protocol/Gift.h"

#include "game/sdk/protocol/Proofs.h"
#include "server/Club.h"
#include "server/Limits.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// `day` is the one on which it was made, `done` that on which it was claimed or answered, both counted from 1970. Ids
// never come again: games remember which ones were read.
SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS gifts (
  id INTEGER PRIMARY KEY AUTOINCREMENT, sender INTEGER NOT NULL, receiver INTEGER NOT NULL, status INTEGER NOT NULL,
  day INTEGER NOT NULL, done INTEGER NOT NULL DEFAULT 0))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS gifts_from ON gifts (sender, day)");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS gifts_to ON gifts (receiver, status)");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS gifts_of_day ON gifts (day)");

constexpr int64_t DaysKept = 30;

const Outcome TooMany{ErrorCode::ParameterError, "too many at once"};

int64_t Today(const Call& call) { return call.now / Day; }

// They go by how many days with gifts have followed, not by their dates: a clock may be wrong for a moment.
void RemoveOld(Call& call) {
  call.db.Run(R"(
    DELETE FROM gifts WHERE day < (
      WITH RECURSIVE latest(day, others) AS (
        SELECT max(day), ? FROM gifts UNION ALL
        SELECT (SELECT max(day) FROM gifts WHERE day < latest.day), others - 1 FROM latest WHERE others > 0)
      SELECT day FROM latest WHERE others = 0))",
              DaysKept);
}

void Make(Call& call, int64_t receiver, GiftStatus kind) {
  call.db.Run("INSERT INTO gifts (sender, receiver, status, day) VALUES (?, ?, ?, ?)", call.player, receiver, int(kind),
              Today(call));
}

// For each friend one a day, be it still open or `done`. Whoever can't get one is passed over.
Outcome MakeForAll(Call& call, const std::vector<std::string>& friends, GiftStatus open, GiftStatus done) {
  if (Club::NameOf(call).empty()) return {ErrorCode::HomeNoBindFbError, "the player isn't in the Club"};
  if (friends.size() > Limits::Friends) return TooMany;
  RemoveOld(call);
  int known = 0, made = 0;
  for (const std::string& id : friends) {
    const int64_t receiver = Club::PlayerWith(call, id);
    if (!receiver || receiver == call.player) continue;
    ++known;
    if (call.db.First("SELECT 1 FROM gifts WHERE sender = ? AND day = ? AND receiver = ? AND status IN (?, ?)",
                      call.player, Today(call), receiver, int(open), int(done)))
      continue;
    Make(call, receiver, open);
    ++made;
  }
  if (made > 0) return {};
  return known > 0 ? Outcome{ErrorCode::HomeAlreadyClaimedError, "they have had theirs today"}
                   : Outcome{ErrorCode::HomeNoBindFbError, "nobody here has that account"};
}

Outcome SendGifts(Call& call, const CSendGifts& request, SSendGifts&) {
  return MakeForAll(call, request.TargetFacebookIds, GiftStatus::Sent, GiftStatus::Claimed);
}
ROUTE(SendGifts);

Outcome AskGifts(Call& call, const CAskGifts& request, SAskGifts&) {
  return MakeForAll(call, request.TargetFacebookIds, GiftStatus::Asked, GiftStatus::Helped);
}
ROUTE(AskGifts);

// What waits for the player, and what they have sent and asked for today. The latest comes first.
Outcome ListGifts(Call& call, const CListGifts&, SListGifts& reply) {
  for (const auto& row : call.db.Run(R"(
         SELECT gifts.id, giver.name, taker.name, status, day FROM gifts
         JOIN social AS giver ON giver.player = sender JOIN social AS taker ON taker.player = receiver
         WHERE (receiver = ?1 AND status IN (?2, ?3)) OR (sender = ?1 AND day = ?4) ORDER BY gifts.id DESC LIMIT 1000)",
                                     call.player, int(GiftStatus::Sent), int(GiftStatus::Asked), Today(call))) {
    reply.Gifts.push_back({.GiftId = row.Text(0),
                           .SenderFacebookId = SocialAccount{row.Text(1)}.Id(),
                           .ReceiverFacebookId = SocialAccount{row.Text(2)}.Id(),
                           .Expire = uint64_t((row.Number(4) + DaysKept + 1) * Day),
                           .GiftStatus = GiftStatus(row.Number(3)),
                           .IsToday = row.Number(4) == Today(call)});
  }
  return {};
}
ROUTE(ListGifts);

bool IsMine(Call& call, const std::string& id, GiftStatus status) {
  return call.db.First("SELECT 1 FROM gifts WHERE id = ? AND receiver = ? AND status = ?", id, call.player, int(status))
      .has_value();
}

void End(Call& call, const std::string& id, GiftStatus status) {
  call.db.Run("UPDATE gifts SET status = ?, done = ? WHERE id = ?", int(status), Today(call), id);
}

// One whose first reply was lost is confirmed again, here and below.
Outcome ClaimGifts(Call& call, const CClaimGifts& request, SClaimGifts& reply) {
  if (request.GiftIds.size() > Limits::Friends) return TooMany;
  int64_t today = call.db
                      .First("SELECT count(*) FROM gifts WHERE receiver = ? AND status = ? AND done = ?", call.player,
                             int(GiftStatus::Claimed), Today(call))
                      ->Number(0);
  for (const std::string& id : request.GiftIds) {
    if (IsMine(call, id, GiftStatus::Sent)) {
      if (today >= MostGiftsInDay) return {ErrorCode::HomeCantExtraError, "that is enough for a day"};
      End(call, id, GiftStatus::Claimed);
      ++today;
    } else if (!IsMine(call, id, GiftStatus::Claimed)) {
      continue;
    }
    reply.GiftIds.push_back(id);
  }
  return {};
}
ROUTE(ClaimGifts);

// Whoever has asked gets a gift for it.
Outcome ReplyGifts(Call& call, const CReplyGifts& request, SReplyGifts& reply) {
  if (request.GiftIds.size() > Limits::Friends) return TooMany;
  for (const std::string& id : request.GiftIds) {
    if (IsMine(call, id, GiftStatus::Asked)) {
      End(call, id, GiftStatus::Helped);
      Make(call, call.db.First("SELECT sender FROM gifts WHERE id = ?", id)->Number(0), GiftStatus::Sent);
    } else if (!IsMine(call, id, GiftStatus::Helped)) {
      continue;
    }
    reply.GiftIds.push_back(id);
  }
  return {};
}
ROUTE(ReplyGifts);

}  // namespace
}  // namespace larkmoor::server
