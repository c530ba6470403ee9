#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the race through the hotel's levels.
class SpeedRaceActivityModel : public Manager<SpeedRaceActivityModel> {
 public:
  bool CheckCanFinishActivity() const { return false; }
  bool TryPopLoginUI() { return false; }
  bool TryPopMainUI() { return false; }
  void FinishActivity() {}
};

}  // namespace larkmoor
