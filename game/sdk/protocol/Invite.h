#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct CInviteFinished : Message {
  RECORD(CInviteFinished, Message)
  using Reply = struct SInviteFinished;
  WIRE(1, InviteCode, std::string);
};
struct SInviteFinished : Message {
  RECORD(SInviteFinished, Message)
};

struct CListInvited : Message {
  RECORD(CListInvited, Message)
  using Reply = struct SListInvited;
};

struct InvitedPlayer : Message {
  RECORD(InvitedPlayer, Message)
  static constexpr uint32_t Counts = 2;
  WIRE(1, PlayerId, uint64_t) = 0;
  WIRE(2, FacebookId, std::string);
  WIRE(3, Finished, uint32_t) = 0;  // Counts, once they have played so far
};

struct SListInvited : Message {
  RECORD(SListInvited, Message)
  WIRE(1, Invited, std::vector<InvitedPlayer>);
};

}  // namespace larkmoor
