#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the order of the day. There is nothing to do.
class MergeDailyTaskManager : public Manager<MergeDailyTaskManager> {
 public:
  void ResetDailyTask(bool /*force*/) {}
  bool IsCompleteTask() const { return true; }
};

}  // namespace larkmoor
