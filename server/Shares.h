#pragma once
#include "server/Route.h"

namespace larkmoor::server::Shares {

// Of what there is for all, nobody gets more than their share: false once the sender has had `most` of it within the
// period. That is whoever has the call's address, or else its player.
bool Take(Call& call, std::string_view what, int64_t amount, int64_t most, int64_t period);

}  // namespace larkmoor::server::Shares
