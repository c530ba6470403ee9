#include "game/events/egg_hunt/EasterTaskManager.h"

#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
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

bool EasterTaskManager::AreAllFilled() const { return Hunt().GetFinishEasterTaskCount() > 0 && GetCurTasks().empty(); }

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
  OweBoxes();
  OrderRules::ReportFinished("easterTask", taskId, opened);
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
  return paid;
}

OwedPrize EasterTaskManager::Box(int id) const {
  return {Hunt().ActivityId(), Hunt().ActivityType(), Format("box {0}", id)};
}

bool EasterTaskManager::IsAlreadyGetTaskProgress(int id) const {
  return Hunt().GetFinishEasterTaskCount() >= id && !Box(id);
}

bool EasterTaskManager::IsCanGetTaskProgressAwards(int id) const { return bool(Box(id)); }

std::optional<ItemCounts> EasterTaskManager::GetTaskProgressAwards(int id) {
  if (!Hunt().IsActivityOpened() || !IsCanGetTaskProgressAwards(id)) return {};
  return Rewards::Grant(Box(id).Take(), {.reason = ItemChangeReason::MergeEasterGain, .board = RewardBoard::Easter});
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

// Things for the garden are of no use after the end.
void EasterTaskManager::OweBoxes() const {
  constexpr int64_t AfterTheEnd = 10 * Activity::Second;
  if (!Hunt().HasRun() || Activity::Now() > Hunt().EndTime()) return;
  for (const MergeEaster::TaskAwards& box : Tables().TaskAwardsList) {
    if (Hunt().GetFinishEasterTaskCount() < box.Id || Hunt().Run().getTaskProgress.Has(box.Id)) continue;
    OwedPrize::Late late{.due = Hunt().EndTime() + AfterTheEnd, .text = "egg_hunt_boxes_left"};
    std::ranges::copy_if(box.Awards, std::back_inserter(late.without), IsMergeItem);
    Box(box.Id).Add(ItemData::Zip(box.Awards, box.AwardsCount), late);
  }
}

void EasterTaskManager::DebugSetEasterTaskCount(int count) {
  Hunt().Run().finishTaskCount = count;
  OweBoxes();
}

void EasterTaskManager::DebugClearEasterTaskAwards() {
  HotelSave().rewardSendCenter.Remove(Hunt().ActivityId());
  DebugSetEasterTaskCount(0);
}

void EasterTaskManager::DebugClearEasterTask() {
  Hunt().DebugClear();
  Init();
}

}  // namespace larkmoor
