#pragma once
#include <string>
#include <vector>

#include "game/config/ItemCounts.h"
#include "game/config/ResourceId.h"
#include "game/config/TaskTables.h"

namespace larkmoor {

// An order as players get it, be it for the home or for an event, whose tables differ.
struct TaskItemConfig {
  TaskItemConfig() = default;
  explicit TaskItemConfig(const Task& task)
      : taskId(task.Task_id),
        taskName(task.Taskname_key),
        Group(task.Group),
        TaskGroup(task.Taskgroup_id),
        PreTasks(task.PreTasksStr),
        Demands(PairItemCounts(task.DemandsStr, task.Deamands_amount)),
        Rewards(PairItemCounts(task.Reward, task.Reward_amount)) {
    if (task.Xp > 0) Rewards.insert(Rewards.begin(), {ResourceId::Experience, task.Xp});
  }

  int taskId = 0;
  std::string taskName;  // text key
  int Group = 0;         // its room, or the kind of the event's order
  int TaskGroup = 0;     // the place in the room for which it is done
  std::vector<int> PreTasks;
  std::vector<int> NextTasks;  // that it opens; who knows the places of the room fills them in
  ItemCounts Demands;
  ItemCounts Rewards;  // experience, or the event's points, first
};

}  // namespace larkmoor
