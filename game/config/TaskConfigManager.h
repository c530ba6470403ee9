#pragma once
#include "game/config/ConfigModule.h"
#include "game/config/TaskTables.h"

namespace larkmoor {

// The orders.
class TaskConfigManager : public ConfigManager<TaskConfigManager> {
 public:
  TaskConfigManager();
  ~TaskConfigManager();

  ConfigTable<Task> TaskList{*this, "task"};
  ConfigTable<Dailytask> DailytaskList{*this, "dailytask"};
  ConfigTable<Favor> FavorList{*this, "favor"};
  ConfigTable<Payback> PaybackList{*this, "payback"};
};

class EpicTaskConfigManager : public ConfigManager<EpicTaskConfigManager> {
 public:
  EpicTaskConfigManager();
  ~EpicTaskConfigManager();

  ConfigTable<EpicTaskItem> EpicTaskItemList{*this, "epictaskitem"};
  ConfigTable<EpicTask> EpicTaskList{*this, "epictask"};
  ConfigTable<EpicTaskInfo> EpicTaskInfoList{*this, "epictaskinfo"};
};

}  // namespace larkmoor
