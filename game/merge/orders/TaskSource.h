#pragma once
#include <optional>
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Registry.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// The orders of one kind of board, for the strip beside it and for the large cards of Merge/MergeTask. An event with a
// board of its own brings one, and raises TASK_REFRESH when they change:
//
//   REGISTER(TaskSource, BoardType::easter, CurrentEggOrders, OpenEggOrder, FillEggOrder);
struct TaskSource {
  BoardType board;
  std::vector<TaskItemConfig> (*current)();  // as they are shown; a taskId is above 0
  void (*open)(int taskId);                  // the player has tapped it in the strip
  // Takes the items and pays, for the large cards. Without what was paid, nothing has happened.
  std::optional<ItemCounts> (*fill)(int taskId) = nullptr;

  static const TaskSource* Current();  // of the current board
};

}  // namespace larkmoor
