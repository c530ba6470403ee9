#include "game/sdk/protocol/Invite.h"

#include <charconv>

#include "game/sdk/protocol/Proofs.h"
#include "server/Invitations.h"

namespace larkmoor::server {
namespace {

// Everybody who has played so far, once; `inviter` is 0 for those who came by themselves.
SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS arrivals (
  player INTEGER PRIMARY KEY, inviter INTEGER NOT NULL, arrived INTEGER NOT NULL))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS arrivals_by ON arrivals (inviter)");

// A code is its player's id. None for any other text.
int64_t InviterBy(Call& call, const std::string& code) {
  int64_t player = 0;
  const auto [end, error] = std::from_chars(code.data(), code.data() + code.size(), player);
  const bool sound = error == std::errc() && end == code.data() + code.size() && player != call.player;
  return sound && call.db.First("SELECT 1 FROM players WHERE id = ?", player) ? player : 0;
}

// Each player tells of it, with or without a code; mail.json has the letter that thanks the inviter.
Outcome InviteFinished(Call& call, const CInviteFinished& request, SInviteFinished&) {
  call.db.Run("INSERT OR IGNORE INTO arrivals VALUES (?, ?, ?)", call.player, InviterBy(call, request.InviteCode),
              call.now);
  return {};
}
ROUTE(InviteFinished);

Outcome ListInvited(Call& call, const CListInvited&, SListInvited& reply) {
  for (const auto& guest : Invitations::GuestsOf(call)) {
    reply.Invited.push_back({.PlayerId = uint64_t(guest.player),
                             .FacebookId = guest.account.empty() ? "" : SocialAccount{guest.account}.Id(),
                             .Finished = InvitedPlayer::Counts});
  }
  return {};
}
ROUTE(ListInvited);

}  // namespace

std::vector<Invitations::Guest> Invitations::GuestsOf(Call& call) {
  std::vector<Guest> guests;
  for (const auto& row : call.db.Run("SELECT player, arrived, coalesce(name, '') FROM arrivals "
                                     "LEFT JOIN social USING (player) WHERE inviter = ? ORDER BY arrived LIMIT 1000",
                                     call.player))
    guests.push_back({row.Number(0), row.Number(1), row.Text(2)});
  return guests;
}

}  // namespace larkmoor::server
