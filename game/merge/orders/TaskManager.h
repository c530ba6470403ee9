#pragma once
#include <map>
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Event.h"
#include "game/core/Manager.h"

namespace larkmoor {

namespace TaskEvent {
inline constexpr GameEvent<> TASK_REFRESH{"TASK_REFRESH"};
}

// Not open yet: the orders for the home. There are none.
class TaskManager : public Manager<TaskManager> {
 public:
  std::vector<int> GetCurTasks() const { return {}; }
  const TaskItemConfig* GetTaskConfig(int /*taskId*/) const { return nullptr; }
  std::map<int, int> GetDemandCounts() const { return {}; }
  bool IsFinishTask(int /*taskId*/, int /*roomId*/) const { return false; }
  int GetTaskRvRate() const { return -1; }  // the line for the balloon
};

}  // namespace larkmoor
