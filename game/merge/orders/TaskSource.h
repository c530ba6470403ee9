#pragma once
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Registry.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// Where the strip beside a board gets its orders. An event with a board of its own brings one, and raises TASK_REFRESH
// when they change:
//
//   REGISTER(TaskSource, BoardType::plumbing, CurrentPipeOrders, OpenPipePuzzle);
struct TaskSource {
  BoardType board;
  std::vector<TaskItemConfig> (*current)();  // as they are shown; a taskId is above 0
  void (*open)(int taskId);                  // the player has tapped it
};

}  // namespace larkmoor
