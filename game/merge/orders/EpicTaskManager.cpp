/*
 * Hands out, checks and settles the large orders that pay a chest. The save holds, for each type,
 * the current tasks and the finished ones, and completing a task moves it from the former to the
 * latter. RefreshEpicTask fills the first set or adds one on a new day; the demands are drawn then
 * and kept in the record. Orders() joins these records with the tables, and the checks and
 * CompeleteEpicTask work on its result, so a task whose row is gone neither counts nor can be
 * completed.
 */
#include "game/merge/orders/EpicTaskManager.h"

#include <algorithm>

#include "game/config/TaskConfigManager.h"
#include "game/core/GameEventDispatcher.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMergeTasks.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

constexpr EpicTaskType constant = EpicTaskType::constant, drawn = EpicTaskType::random;

const EpicTaskConfigManager& Tables() { return EpicTaskConfigManager::Instance(); }
StorageEpicTask& Stored() { return HotelSave().epicTask; }
auto& Current(EpicTaskType type) {
  return type == constant ? Stored().constantInTimeTasks : Stored().randomInTimeTasks;
}
auto& Done(EpicTaskType type) { return type == constant ? Stored().constantFinishTasks : Stored().randomFinishTasks; }

// Only the first row counts. An empty table gives a default one instead of a read past its end.
EpicTaskInfo Limits() { return Tables().EpicTaskInfoList.empty() ? EpicTaskInfo{} : Tables().EpicTaskInfoList[0]; }

const EpicTaskItem* RowOf(const EpicTask* task) {
  return task ? Tables().EpicTaskItemList.Find(task->TaskItemID) : nullptr;
}

// Those that the player has come far enough for.
std::vector<const EpicTask*> GetEpicTaskByType(EpicTaskType type) {
  auto pool = Tables().EpicTaskList.FindAll(&EpicTask::TaskType, int(type));
  // Tasks without an item row are dropped here, which is why GenerateTaskInfo may dereference
  // RowOf without a check. The unlock node matters to the random ones only.
  std::erase_if(pool, [&](const EpicTask* task) {
    const EpicTaskItem* row = RowOf(task);
    return !row || (type != constant && !UnlockManager::IsArriveUnlockNode(row->Task_id));
  });
  // AddConstant takes the front of this list, so SortOrder decides which comes next; equal ones
  // keep their order.
  if (type == constant) std::ranges::stable_sort(pool, {}, &EpicTask::SortOrder);
  return pool;
}

std::vector<const EpicTask*> NotYetGivenOut(EpicTaskType type) {
  auto pool = GetEpicTaskByType(type);
  // Leaving out the current ones matters beyond variety: GenerateTaskInfo would find their record
  // and append a second set of demands to it.
  std::erase_if(pool, [&](const EpicTask* task) { return Done(type).Has(task->Id) || Current(type).Has(task->Id); });
  return pool;
}

// Splits demands by where they are paid from: merge items from the board, all else from the
// wallet.
struct Price {
  explicit Price(const ItemCounts& demands) {
    for (const ItemData& demand : demands) (IsMergeItem(demand.id) ? board : wallet).push_back(demand);
  }
  ItemCounts board, wallet;
};

}  // namespace

Moment EpicTaskManager::Now() const { return ServerNow() + days(debugDayOffset); }

void EpicTaskManager::RefreshEpicTask() {
  if (Stored().lastRefreshTime == 0u) {
    InitEpicTask();
  } else if (DayOf(Stored().lastRefreshTime.When()) < DayOf(Now()) && !IsFull()) {
    if (!AddConstant()) AddRandom();
  } else {
    return;
  }
  // Stamped even if neither kind had a task to give, so the next attempt waits for another day.
  Stored().lastRefreshTime = Now();
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
}

void EpicTaskManager::InitEpicTask() {
  while (AddConstant()) continue;
  // Counting starts at the configured number of constant tasks, not at those really added. With 2
  // constant and 3 in all, one is drawn at random even if the tables had only one constant.
  for (int count = Limits().ConstantTaskCount; count < Limits().UnlockTaskCount; ++count) AddRandom();
}

bool EpicTaskManager::AddConstant() {
  const auto pool = NotYetGivenOut(constant);
  // Finished constant tasks are never cleared from the save in normal play, so the pool runs dry
  // for good once each has been given.
  if (pool.empty() || int(Current(constant).Count()) >= Limits().ConstantTaskCount) return false;
  GenerateTaskInfo(*pool.front());
  return true;
}

// When all have been done, a new round begins. It never replaces one that the player is working on.
void EpicTaskManager::AddRandom() {
  // The round is measured against the tasks unlocked so far. With 4 unlocked and 4 done, all may
  // come again; with 3 done and the fourth still current, nothing is cleared, the pool is empty
  // and no task is added.
  if (Done(drawn).Count() >= GetEpicTaskByType(drawn).size()) Done(drawn).Clear();
  const auto pool = NotYetGivenOut(drawn);
  if (!pool.empty()) GenerateTaskInfo(*pool[GameRandom().Int(0, std::ssize(pool))]);
}

void EpicTaskManager::GenerateTaskInfo(const EpicTask& task) {
  const ItemCounts demands = DrawDemands(*RowOf(&task));
  StorageEpicTaskItem& record = Current(EpicTaskType(task.TaskType)).GetOrAdd(task.Id);
  record.taskId = task.Id;
  record.taskType = task.TaskType;
  record.generateTime = Now();
  // Ids and counts go into two parallel lists, which Orders() pairs by index again; it skips a
  // record whose lists differ in length.
  for (const auto [id, count] : demands) {
    record.demonds.Add(id);
    record.demondsCount.Add(count);
  }
  SetNewFlag(true);
  LarkmoorBiManager::SendGameEvent(GameEventEpictaskTaskNew, {{"task_id", task.Id}, {"type", task.TaskType}});
}

// Shuffled, with those that are preferred in front.
ItemCounts EpicTaskManager::DrawDemands(const EpicTaskItem& row) const {
  ItemCounts pool = PairItemCounts(row.Demonds, row.DemondsCount);
  const auto how = EpicTaskItemType(row.RandomType);
  if (how == EpicTaskItemType::all) return pool;

  const std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  const auto owned = [&](const ItemData& item) { return onBoard.contains(item.id); };
  // An item is spare if it isn't on the board, or if no normal, daily or epic order uses its line.
  const auto spare = [&](const ItemData& item) {
    return !owned(item) ||
           !(TaskManager::Instance().IsTaskUseMergeLine(item.id) ||
             MergeDailyTaskManager::Instance().IsDailyTaskUseMergeLine(item.id) || IsEpicTaskNeedMergeLine(item.id));
  };
  // The shuffle has to come first: the stable partition keeps its order within both groups, and
  // the cut below then takes from the front. If C A D B comes out, A and B are owned and 2 kinds
  // are wanted, ownedRandom gives A and B.
  GameRandom().Shuffle(pool);
  if (how == EpicTaskItemType::ownedRandom) std::ranges::stable_partition(pool, owned);
  // The preference holds only if spare items can fill the whole order. With 2 spare and 3 wanted,
  // the plain shuffle stands.
  if (how == EpicTaskItemType::notOwnedRandom && std::ranges::count_if(pool, spare) >= row.DemondsKinds)
    std::ranges::stable_partition(pool, spare);
  // Without the minimum, a row with fewer demands than DemondsKinds would be padded with empty
  // ones.
  pool.resize(std::min<size_t>(pool.size(), row.DemondsKinds));
  return pool;
}

std::vector<EpicTaskManager::Order> EpicTaskManager::Orders() const {
  std::vector<Order> orders;
  for (const EpicTaskType type : {constant, drawn}) {
    for (const auto [id, record] : Current(type)) {
      const EpicTaskItem* row = RowOf(Tables().EpicTaskList.Find(id));
      if (!row || record.demonds.Count() != record.demondsCount.Count()) continue;  // of tables that are no more
      Order& order = orders.emplace_back(Order{id, type, row, {}, record.generateTime});
      for (size_t i = 0; i < record.demonds.Count(); ++i)
        order.demands.push_back({record.demonds[i], record.demondsCount[i]});
    }
  }
  // A stable sort, so tasks of the same moment keep the constant ones in front of the random ones.
  std::ranges::stable_sort(orders, {}, &Order::generateTime);
  return orders;
}

// Counts what Orders() returns, so a record that no longer fits the tables takes up no place.
bool EpicTaskManager::IsFull() const { return std::ssize(Orders()) >= Limits().TotalCount; }

std::vector<int> EpicTaskManager::FindAllTaskDemonds() const {
  std::vector<int> ids;
  for (const Order& order : Orders()) {
    for (const ItemData& demand : order.demands) ids.push_back(demand.id);
  }
  return ids;
}

bool EpicTaskManager::IsEpicTaskNeedMergeLine(int itemId) const {
  return std::ranges::any_of(FindAllTaskDemonds(), [&](int id) { return OrderRules::IsSameLine(id, itemId); });
}

bool EpicTaskManager::IsArrivalCount(const Order& order) const {
  const Price price(order.demands);
  return MergeManager::Instance().IsEnoughCount(price.board) && UserData::Instance().CanAfford(price.wallet);
}

bool EpicTaskManager::IsHaveCanCompeleteEpicTask() const {
  return std::ranges::any_of(Orders(), [&](const Order& order) { return IsArrivalCount(order); });
}

bool EpicTaskManager::CompeleteEpicTask(int taskId, bool force, Callback<> then) {
  // This list is a copy, so `order` stays valid after its record has left the save.
  const std::vector<Order> orders = Orders();
  const auto order = std::ranges::find(orders, taskId, &Order::taskId);
  if (order == orders.end()) return false;
  if (!force) {
    const Price price(order->demands);
    // IsArrivalCount looks at board and wallet together before either pays, so a shortage in one
    // leaves the other untouched.
    if (!IsArrivalCount(*order) || !UserData::Instance().CosumeRes(price.wallet, ItemChangeReason::Epictask) ||
        !OrderRules::Take(price.board, MergeItemChangeEpictaskUse, taskId))
      return false;
  }
  // The record moves before the chest and the event. Listeners then no longer find the task as
  // current, and a second call for it returns false instead of paying again.
  Done(order->type).Set(taskId, Current(order->type).Take(taskId));
  const Rewards::Items chest = ItemData::Zip(order->row->Awards, order->row->AwardsCount);
  Rewards::GiveInChest(chest, {ItemChangeReason::Epictask}, ChestType::Golden, std::move(then));
  OrderRules::ReportItems(chest, MergeItemChangeEpictaskGain, taskId);
  const bool isConstant = order->type == constant;
  LarkmoorBiManager::SendGameEvent(GameEventEpictaskTaskFinish,
                                   {{isConstant ? "task_id" : "finish_task_id", taskId}, {"type", isConstant ? 0 : 1}});
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  return true;
}

bool EpicTaskManager::GetNewFlag() const { return Stored().isShowNew; }
void EpicTaskManager::SetNewFlag(bool isNew) { Stored().isShowNew = isNew; }
void EpicTaskManager::DebugResetAll() { Stored().Clear(); }

}  // namespace larkmoor
