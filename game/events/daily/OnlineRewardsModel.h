#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: parcels that arrive while the player stays.
class OnlineRewardsModel : public Manager<OnlineRewardsModel> {
 public:
  bool HaveRewards() const { return false; }
};

}  // namespace larkmoor
