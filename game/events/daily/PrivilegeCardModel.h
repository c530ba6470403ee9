#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the weekly card. Nobody has one.
class PrivilegeCardModel : public Manager<PrivilegeCardModel> {
 public:
  bool WeeklyCardIsActive() const { return false; }
  bool ShouldAutoPopWeeklyCardView() const { return false; }
  bool IsRemoveInterAds() const { return false; }
  void UpdateExtraEnergy() {}
};

}  // namespace larkmoor
