#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the cherry blossom season.
class SakuraActivityModel : public Manager<SakuraActivityModel> {
 public:
  void Init() {}  // makes its widget known to the control center
  bool IsActivityOpened() const { return false; }
  int GetLevelCoinCnt(int /*levelId*/) const { return 0; }
  bool NeedWarning(int /*levelId*/, int /*collected*/) const { return false; }  // before a level is given up
  void TryDownloadRoomRes() {}
  bool TryOpenLoginUI() { return false; }
};

}  // namespace larkmoor
