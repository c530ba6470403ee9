#pragma once
#include <optional>
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Manager.h"
#include "game/rewards/OwedPrize.h"

namespace larkmoor {

namespace MergeEaster {
struct TaskAwards;
}

// The orders of the egg hunt, three at a time. Each makes way for the next of its chain, and all of them count towards
// gift boxes, which come in stages.
class EasterTaskManager : public Manager<EasterTaskManager> {
 public:
  void Init();  // a run's first orders

  std::vector<TaskItemConfig> GetCurTasks() const;  // as they are shown; they pay their eggs first
  bool AreAllFilled() const;                        // so that eggs and hens are of no more use in this run
  // Takes the items, pays, and opens what follows. Without what was paid, nothing has happened.
  std::optional<ItemCounts> CompleteTask(int taskId, bool isForce = false);

  // --- Gift boxes. A box's id is the number of orders that it takes.
  void OweBoxes() const;  // those that are reached
  bool IsAlreadyGetTaskProgress(int id) const;
  bool IsCanGetTaskProgressAwards(int id) const;
  std::optional<ItemCounts> GetTaskProgressAwards(int id);  // pays it, once
  // The boxes of the first stage that isn't finished, or else of the last one, and where that stage begins.
  struct Stage {
    int from = 0;
    std::vector<const MergeEaster::TaskAwards*> boxes;
  };
  Stage CurrentStage() const;

  void DebugSetEasterTaskCount(int count);
  void DebugClearEasterTaskAwards();
  void DebugClearEasterTask();  // the whole run, and its board

 private:
  OwedPrize Box(int id) const;
};

}  // namespace larkmoor
