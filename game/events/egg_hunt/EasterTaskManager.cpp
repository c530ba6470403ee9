#include "game/events/egg_hunt/EasterTaskManager.h"

#include "game/core/EventDispatcher.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeTasks.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

const MergeEasterConfigManager& Tables() { return MergeEasterConfigManager::Instance(); }
EasterModel& Hunt() { return EasterModel::Instance(); }

TaskItemConfig OrderOf(const MergeEaster::Task& row) {
  TaskItemConfig order;
  order.taskId = row.Task_id;
  order.taskName = row.Taskname_key;
  order.Group = row.Group;
  order.PreTasks = row.PreTasksStr;
  order.NextTasks = row.UnlockTasksStr;
  order.Demands = PairItemCounts(row.DemandsStr, row.Deamands_amount);
  order.Rewards = PairItemCounts(row.Reward, row.Reward_amount);
  if (row.Xp > 0) order.Rewards.insert(order.Rewards.begin(), {EasterModel::Egg, row.Xp});
  return order;
}

int PlaceOfOrder(int taskId) {
  if (!Hunt().HasRun()) return -1;
  return Hunt().Run().curTasks.FindIndex([=](const StorageTaskItem& order) { return order.id == taskId; });
}

}  // namespace

REGISTER(
    TaskSource, BoardType::easter, [] { return EasterTaskManager::Instance().GetCurTasks(); },
    [](int taskId) { MergeTaskController::Open(taskId); },
    [](int taskId) { return EasterTaskManager::Instance().CompleteTask(taskId); });

void EasterTaskManager::Init() {
  StorageActivityEaster& run = Hunt().Run();
  if (!run.curTasks.Empty() || !run.completedTasks.Empty()) return;
  for (const MergeEaster::Task& row : Tables().TaskList) {
    if (std::ranges::count(row.PreTasksStr, -1) > 0) run.curTasks.Add().id = row.Task_id;
  }
}

std::vector<TaskItemConfig> EasterTaskManager::GetCurTasks() const {
  std::vector<TaskItemConfig> orders;
  if (!Hunt().HasRun()) return orders;
  for (const StorageTaskItem& order : Hunt().Run().curTasks) {
    if (const auto* row = Tables().TaskList.Find(order.id)) orders.push_back(OrderOf(*row));
  }
  return orders;
}

std::optional<ItemCounts> EasterTaskManager::CompleteTask(int taskId, bool isForce) {
  const auto* row = Tables().TaskList.Find(taskId);
  const int place = PlaceOfOrder(taskId);
  if (!row || place < 0 || !Hunt().IsActivityOpened()) return {};
  const TaskItemConfig order = OrderOf(*row);
  if (!isForce && !OrderRules::Take(order.Demands, MergeItemChangeMainTaskUse, taskId)) return {};

  StorageActivityEaster& run = Hunt().Run();
  run.completedTasks.Set(taskId, run.curTasks.Take(size_t(place)));
  ++run.finishTaskCount;
  size_t next = size_t(place);
  std::string opened;
  for (const int id : order.NextTasks) {
    opened += std::to_string(id) + ",";
    if (id != -1 && PlaceOfOrder(id) < 0) run.curTasks.Insert(next++, std::make_unique<StorageTaskItem>()).id = id;
  }
  const ItemCounts paid = Rewards::Grant(
      order.Rewards,
      {.reason = {ItemChangeReason::MergeEasterGain, {{"task_id", taskId}}}, .board = RewardBoard::Easter});
  OrderRules::ReportItems(paid, MergeItemChangeMainTaskGain, taskId);
  MergeManager::Instance().counters.AddFinishTaskCount();
  PromiseBoxes();
  OrderRules::ReportFinished("easterTask", taskId, opened);
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
  return paid;
}

bool EasterTaskManager::IsAlreadyGetTaskProgress(int id) const {
  return Hunt().HasRun() && Hunt().Run().getTaskProgress.Has(id);
}

bool EasterTaskManager::IsCanGetTaskProgressAwards(int id) const {
  return Hunt().GetFinishEasterTaskCount() >= id && !IsAlreadyGetTaskProgress(id);
}

std::optional<ItemCounts> EasterTaskManager::GetTaskProgressAwards(int id) {
  const auto* box = Tables().TaskAwardsList.Find(id);
  if (!box || !Hunt().IsActivityOpened() || !IsCanGetTaskProgressAwards(id)) return {};
  Hunt().Run().getTaskProgress.Add(id);
  PromiseBoxes();
  return Rewards::Grant(ItemData::Zip(box->Awards, box->AwardsCount),
                        {.reason = ItemChangeReason::MergeEasterGain, .board = RewardBoard::Easter});
}

EasterTaskManager::Stage EasterTaskManager::CurrentStage() const {
  const auto& rows = Tables().TaskAwardsList;
  Stage stage;
  const auto waiting =
      std::ranges::find_if_not(rows, [&](const auto& box) { return IsAlreadyGetTaskProgress(box.Id); });
  if (rows.empty()) return stage;
  const int group = waiting == rows.end() ? rows[rows.size() - 1].GroupId : (*waiting).GroupId;
  for (const MergeEaster::TaskAwards& box : rows) {
    if (box.GroupId == group) stage.boxes.push_back(&box);
    if (box.GroupId < group) stage.from = box.Id;
  }
  return stage;
}

// What the player has earned but not opened by the end comes in one chest; things for the garden are of no use then.
void EasterTaskManager::PromiseBoxes() const {
  constexpr int64_t AfterTheEnd = 10 * Activity::Second;
  std::map<int, int> prizes;
  for (const MergeEaster::TaskAwards& box : Tables().TaskAwardsList) {
    if (!IsCanGetTaskProgressAwards(box.Id)) continue;
    for (const auto [id, count] : ItemData::Zip(box.Awards, box.AwardsCount)) {
      if (!IsMergeItem(id)) prizes[id] += count;
    }
  }
  if (prizes.empty()) return RewardSendCenter::Instance().Logout(Hunt().ActivityId());
  auto due = std::make_unique<StorageRewardSendCenter>();
  for (const auto [id, count] : prizes) {
    due->rewardIds.Add(id);
    due->rewardCounts.Add(count);
  }
  due->eventId = Hunt().ActivityId();
  due->eventType = Hunt().ActivityType();
  due->biReason = "ITEM_CHANGE_REASON_REWARD_CENTER";
  due->content = "egg_hunt_boxes_left";
  due->boxType = int(ChestType::Purple);
  due->sendTime = std::to_string(Hunt().EndTime() + AfterTheEnd);
  RewardSendCenter::Instance().Resigter(std::move(due));
}

void EasterTaskManager::DebugSetEasterTaskCount(int count) { Hunt().Run().finishTaskCount = count; }

void EasterTaskManager::DebugClearEasterTaskAwards() {
  Hunt().Run().getTaskProgress.Clear();
  DebugSetEasterTaskCount(0);
}

void EasterTaskManager::DebugClearEasterTask() {
  Hunt().DebugClear();
  Init();
}

}  // namespace larkmoor
