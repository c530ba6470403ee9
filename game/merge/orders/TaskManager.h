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

// Not open yet: the orders for the home. None is ever given out.
class TaskManager : public Manager<TaskManager> {
 public:
  std::vector<int> GetCurTasks() const { return {}; }
  const TaskItemConfig* GetTaskConfig(int /*taskId*/) const { return nullptr; }
  std::map<int, int> GetDemandCounts() const { return {}; }
  bool IsTaskUseMergeItem(int itemId) const { return GetDemandCounts().contains(itemId); }
  bool IsCanCompleteByNode(int /*nodeId*/) const { return false; }
  int GetTaskRvRate() const { return -1; }  // the line for the balloon

  // What the table and the save say.
  void Init(int roomId) { roomId_ = roomId; }
  bool IsFinishTask(int taskId, int roomId) const;
  int GetFirstNodeTaskId() const;                  // that earns the room's cleaning; -1 if there is none
  const Task* FindRoomNodeTask(int nodeId) const;  // that earns the place; none if there is none
  bool IsFinishTaskNode(int nodeId) const;
  void DebugToCompleteOneTask(int taskId, int roomId);

 private:
  int roomId_ = 0;
};

}  // namespace larkmoor
