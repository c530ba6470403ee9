#pragma once
#include "server/Route.h"

// New players whom others have brought: they count once they have played as far as the game asks.
namespace larkmoor::server::Invitations {

struct Guest {
  int64_t player, arrived;  // when that was, in milliseconds since 1970
  std::string account;      // the name in the Club, if they have one
};

std::vector<Guest> GuestsOf(Call& call);  // the player's, the first one first

}  // namespace larkmoor::server::Invitations
