#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the race through the hotel's levels.
class SpeedRaceActivityModel : public Manager<SpeedRaceActivityModel> {
 public:
  void Init() {}  // makes its widget known to the control center
  bool CheckCanFinishActivity() const { return false; }
  bool TryPopLoginUI() { return false; }
  bool TryPopMainUI() { return false; }
  void FinishActivity() {}
};

}  // namespace larkmoor
