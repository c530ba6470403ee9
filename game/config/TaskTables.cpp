#include "game/config/TaskTables.h"

#include <algorithm>

#include "game/config/GameConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/config/TaskConfigManager.h"
#include "game/core/Format.h"

namespace larkmoor {

CHECK_TABLES(Orders) {
  const auto& merge = GameConfigManager::Instance();
  const auto& items = GameConfigManager::Instance().MergeItemList;
  const auto& orders = TaskConfigManager::Instance();
  Each(orders.TaskList, [&](const Task& task) {
    Text(task.Taskname_key);
    Need(!task.DemandsStr.empty(), "it asks for nothing");
    Alike("DemandsStr and Deamands_amount", task.DemandsStr, task.Deamands_amount);
    EachId(items, task.DemandsStr);
    Rewards(task.Reward, task.Reward_amount);
    for (int id : task.PreTasksStr) {
      if (id != -1) Id(orders.TaskList, id);
    }
  });
  for (int id : {90001000, 90001010, 90001012, 90001040, 90001100, 90001130, 4007970, 4007010}) {
    Need(orders.TaskList.Find(id), "task: the guides need order " + std::to_string(id));
  }
  Each(orders.DailytaskList, [&](const Dailytask& task) {
    Need(size_t(task.Task_id) == place_.number, "Task_id must be the row's number");
    EachId(merge.MergeLineList, task.Range_mergeline);
    Range("the levels", std::vector{task.Level_min, task.Level_max});
    for (const int line : task.Range_mergeline) {
      for (int level = task.Level_min; level <= task.Level_max; ++level) {
        const auto wanted = [&](const MergeItem& item) { return item.In_ine == line && item.Level == level; };
        Need(std::ranges::any_of(items, wanted), Format("line {0} has no item of level {1}", line, level));
      }
    }
    EachId(items, task.Rewards);
    Alike("Rewards and Reward_power", task.Rewards, task.Reward_power);
    Alike("Rewards and Reward_amount", task.Rewards, task.Reward_amount);
  });
  Each(orders.FavorList, [&](const Favor& favor) {
    Text(favor.Text_content);
    Figure(favor.Model);
    EachId(items, favor.Reward);
  });
  Each(orders.PaybackList, [&](const Payback& payback) {
    Id(orders.TaskList, payback.Task_id);
    Rewards(payback.Item_id, payback.Reward_amount);
  });
  const auto& epic = EpicTaskConfigManager::Instance();
  Each(epic.EpicTaskItemList, [&](const EpicTaskItem& task) {
    Text(task.Author);
    Text(task.Des);
    Figure(task.Image);
    for (const int id : task.Demonds) Goods(id);
    Alike("Demonds and DemondsCount", task.Demonds, task.DemondsCount);
    Need(task.RandomType > 0 && task.DemondsKinds <= int(task.Demonds.size()), "it can't draw so many kinds");
    Rewards(task.Awards, task.AwardsCount);
  });
  Each(epic.EpicTaskList, [&](const EpicTask& task) { Id(epic.EpicTaskItemList, task.TaskItemID); });
  Need(!epic.EpicTaskInfoList.empty(), "epictaskinfo needs a row");
}

}  // namespace larkmoor
