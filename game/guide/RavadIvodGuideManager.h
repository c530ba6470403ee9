#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class HotelLevelCollection;

// Not open yet: the guides that explain things within a level. None ever runs.
class RavadIvodGuideManager : public Manager<RavadIvodGuideManager> {
 public:
  bool OpenGuide = true;
  bool IsRunning() const { return false; }
  bool HasDoneGuide(int /*levelId*/) const { return true; }
  bool IsAreaIdInBlackList(int /*areaId*/) const { return false; }

  void InitGameGuideManager(const Ref<HotelLevelCollection>&) {}
  void Tick() {}
  void Reset() {}
  void RollBack(bool /*showAgain*/) {}
};

}  // namespace larkmoor
