#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: a gift for each day on which the player comes.
class DailyBonusModel : public Manager<DailyBonusModel> {
 public:
  bool TryPopDailyBonus() { return false; }
};

}  // namespace larkmoor
