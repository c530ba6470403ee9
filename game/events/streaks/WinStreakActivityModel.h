#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the event that rewards levels won in a row.
class WinStreakActivityModel : public Manager<WinStreakActivityModel> {
 public:
  void Init() {}  // makes its widget known to the control center
  std::string GetCurrentActivityId() const { return {}; }
  int GetWinLevelContinuousAmount() const { return 0; }
  int GetGoldenOrderCount() const { return 0; }

  bool NeedWarning() const { return false; }  // before a level is given up
  void OnLevelStart(int /*levelId*/) {}
  void OnLevelSuccess() {}
  void OnLevelFail() {}
  void OnLevelEnd() {}
  bool CheckAutoPop() const { return false; }
  void AutoPop() {}
};

}  // namespace larkmoor
