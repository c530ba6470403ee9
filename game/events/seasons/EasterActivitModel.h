#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the Easter season.
class EasterActivitModel : public Manager<EasterActivitModel> {
 public:
  bool IsActivityOpened() const { return false; }
  int GetLevelEggCnt(int /*levelId*/) const { return 0; }
  void TryDownloadRoomRes() {}
  bool TryOpenLoginUI() { return false; }
};

}  // namespace larkmoor
