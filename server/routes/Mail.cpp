#include "game/sdk/protocol/Mail.h"

#include <algorithm>
#include <set>

#include "engine/core/Log.h"
#include "game/sdk/protocol/PlayerId.h"
#include "server/Invitations.h"
#include "server/Players.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS claimed_mail (
  player INTEGER NOT NULL, mail TEXT NOT NULL, PRIMARY KEY (player, mail)) WITHOUT ROWID)");

// A row of content/server/mail.json.
struct Letter {
  RECORD(Letter)
  FIELD(Id, std::string);  // who has claimed it is kept under this, so no later letter may have it
  FIELD(Type, MailType) = MailType::Normal;
  FIELD(Texts, std::map<std::string, MailInfo>);  // by language; "en" for those that have none of their own
  FIELD(Rewards, std::map<int64_t, uint32_t>);    // how many of which item
  FIELD(Picture, std::string);
  FIELD(Link, std::string);
  FIELD(Pop, bool) = false;
  FIELD(Players, std::vector<std::string>);  // none: all
  FIELD(ThanksForGuest, bool) = false;       // it comes once for each new player whom the reader has brought
  FIELD(FirstDay, std::string);              // "2027-01-31"; it comes at midnight UTC...
  FIELD(AfterDays, int) = 0;                 // ... or, without that, so many days after the player's first one
  FIELD(Days, int) = 30;                     // that it stays
};

int64_t ComesAt(Call& call, const Letter& letter) {
  return letter.FirstDay.empty() ? (Players::VisitsOf(call).first / Day + letter.AfterDays) * Day
                                 : StartOf(letter.FirstDay);
}

// None if this player hasn't got it yet, or never will.
std::optional<Mail> Delivered(Call& call, const Letter& letter, const std::string& id, int64_t start) {
  const bool addressed =
      letter.Players.empty() || std::ranges::count(letter.Players, PlayerId::Shown(uint64_t(call.player)));
  if (!addressed || call.now < start) return {};
  Mail mail{.MailId = id,
            .PlayerId = uint64_t(call.player),
            .MailType = letter.Type,
            .Expire = uint64_t(start + letter.Days * Day),
            .LocaleMailInfos = letter.Texts,
            .ImgUrl = letter.Picture,
            .IsPop = letter.Pop,
            .Link = letter.Link};
  for (const auto& [item, count] : letter.Rewards)
    mail.Rewards.push_back({.RewardValue = count, .RewardId = uint32_t(item)});
  return mail;
}

// All that was never claimed.
std::vector<Mail> MailFor(Call& call) {
  const auto letters = call.ReadRows<Letter>("mail");  // before the first statement
  std::set<std::string> done;
  for (const auto& row : call.db.Run("SELECT mail FROM claimed_mail WHERE player = ?", call.player))
    done.insert(row.Text(0));
  const auto guests = Invitations::GuestsOf(call);
  std::vector<Mail> mails;
  for (const Letter& letter : letters) {
    engine::Guarded("the letter " + letter.Id, [&] {
      if (letter.Id.empty() || letter.Texts.empty()) throw std::runtime_error("it lacks its id or its words");
      const auto deliver = [&](const std::string& id, int64_t start) {
        if (auto mail = Delivered(call, letter, id, start); mail && done.insert(id).second)
          mails.push_back(*std::move(mail));
      };
      if (!letter.ThanksForGuest) return deliver(letter.Id, ComesAt(call, letter));
      for (const auto& guest : guests) deliver(letter.Id + "-" + std::to_string(guest.player), guest.arrived);
    });
  }
  return mails;
}

Outcome ListMail(Call& call, const CListMail&, SListMail& reply) {
  reply.Mails = MailFor(call);
  std::erase_if(reply.Mails, [&](const Mail& mail) { return int64_t(mail.Expire) <= call.now; });
  reply.ServerTime = uint64_t(call.now);
  return {};
}
ROUTE(ListMail);

// The game pays, and asks until it is answered. So a claim that has come before is confirmed again, and one that was
// long on its way isn't too late.
Outcome ClaimMail(Call& call, const CClaimMail& request, SClaimMail& reply) {
  reply.MailId = request.MailId;
  const auto mails = MailFor(call);
  if (std::ranges::count(mails, request.MailId, &Mail::MailId)) {
    call.db.Run("INSERT INTO claimed_mail VALUES (?, ?)", call.player, request.MailId);
  } else if (!call.db.First("SELECT 1 FROM claimed_mail WHERE player = ? AND mail = ?", call.player, request.MailId)) {
    return {ErrorCode::HomeNoMailError, "there is no such letter"};
  }
  return {};
}
ROUTE(ClaimMail);

}  // namespace
}  // namespace larkmoor::server
