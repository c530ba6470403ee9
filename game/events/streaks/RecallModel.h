#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the welcome for players who have been away for long.
class RecallModel : public Manager<RecallModel> {
 public:
  void Init() {}  // makes its widget known to the control center
  bool CheckAutoPopLogin() const { return false; }
  bool CheckAutoPopTask() const { return false; }
  void AutoPopTask() {}
};

}  // namespace larkmoor
