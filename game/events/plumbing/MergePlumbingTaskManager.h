#pragma once
#include <array>
#include <optional>
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct StorageActivityTaskItem;

// The orders of the plumbing days. Up to four chains have one each; further chains open as more orders are filled. With
// every order comes a puzzle, into which the pipes that it asks for are laid.
class MergePlumbingTaskManager : public Manager<MergePlumbingTaskManager> {
 public:
  static constexpr int FirstOrder = 1;  // which the guides fill

  void Init();  // a run's first orders

  std::vector<TaskItemConfig> GetCurTasks() const;  // by chain; they pay their stars first
  std::optional<TaskItemConfig> GetTaskConfig(int taskId) const;
  bool IsCurTask(int taskId) const;
  bool IsFinishTask(int taskId) const;
  bool IsFinishFirstTask() const { return IsFinishTask(FirstOrder); }
  int GetFinishTaskCount() const;  // different ones

  // Takes the items, pays, and opens what follows. Without what was paid, nothing has happened.
  std::optional<ItemCounts> CompeletTask(int taskId, bool isForce = false);

  // An order's puzzle, which stays the same for as long as the order does.
  struct Puzzle {
    int inlet = 0;              // where the water comes in
    std::array<int, 9> pieces;  // row by row from the upper left; 0 for none
    std::array<bool, 9> slots;  // the piece is hidden, and an item of its kind belongs here
  };
  Puzzle PuzzleOf(int taskId);

  void DebugClearTask();

 private:
  void UnlockNextTask();
};

}  // namespace larkmoor
