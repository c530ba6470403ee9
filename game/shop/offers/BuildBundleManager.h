#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: offers for the line of a producer that has run dry.
class BuildBundleManager : public Manager<BuildBundleManager> {
 public:
  int GetMergeLineBundle(int /*lineId*/) const { return -1; }
  bool IsCanTriggerBundle(int /*bundleId*/) const { return false; }
  int GetOneTodayNotPopBundle() const { return 0; }  // 0, or one that has a row
  void SetAutoShowTime(int /*bundleId*/) {}
};

}  // namespace larkmoor
