#include "game/merge/orders/TaskManager.h"

#include <algorithm>

#include "game/config/TaskConfigManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMergeTasks.h"

namespace larkmoor {

bool TaskManager::IsFinishTask(int taskId, int roomId) const {
  const StorageTaskGroup* group = HotelSave().taskGroups.Find(roomId);
  return group && group->completedTasks.Has(taskId);
}

int TaskManager::GetFirstNodeTaskId() const {
  for (const Task& task : TaskConfigManager::Instance().TaskList) {
    if (task.Group == roomId_ && std::count(task.PreTasksStr.begin(), task.PreTasksStr.end(), -1)) return task.Task_id;
  }
  return -1;
}

const Task* TaskManager::FindRoomNodeTask(int nodeId) const {
  for (const Task& task : TaskConfigManager::Instance().TaskList) {
    if (task.Design_point == nodeId) return &task;
  }
  return nullptr;
}

bool TaskManager::IsFinishTaskNode(int nodeId) const {
  const Task* task = FindRoomNodeTask(nodeId);
  return task && IsFinishTask(task->Task_id, task->Group);
}

void TaskManager::DebugToCompleteOneTask(int taskId, int roomId) {
  HotelSave().taskGroups.GetOrAdd(roomId).completedTasks.GetOrAdd(taskId).id = taskId;
}

}  // namespace larkmoor
