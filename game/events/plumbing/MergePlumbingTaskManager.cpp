#include "game/events/plumbing/MergePlumbingTaskManager.h"

#include <algorithm>

#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/WeightedSelection.h"
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;
using MergePlumbing::PipeKind;
using MergePlumbing::TaskGroup;
using MergePlumbing::TaskItems;

const MergePlumbingConfigManager& Tables() { return MergePlumbingConfigManager::Instance(); }
MergePlumbingTaskManager& Orders() { return MergePlumbingTaskManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityTasks; }

StorageActivityTaskGroup* Run() { return Runs().Find(MergePlumbingModel::Instance().StorageKey()); }

TaskItemConfig OrderOf(const TaskItems& row) {
  TaskItemConfig order;
  order.taskId = row.Id;
  order.taskName = Format("plumbing_order_{0}", row.Id);
  if (Localized(order.taskName) == order.taskName) order.taskName = "plumbing_order";  // of a run's own tables
  order.Group = row.Task_id;
  order.Demands = PairItemCounts(row.Demands, row.Deamands_amount);
  order.Rewards = PairItemCounts(row.Reward, row.Reward_amount);
  if (row.Xp > 0) order.Rewards.insert(order.Rewards.begin(), {MergePlumbingModel::Star, row.Xp});
  return order;
}

template <class Row>
const Row* AnyOf(const std::vector<const Row*>& rows) {
  return rows.empty() ? nullptr : rows[GameRandom().Int(0, std::ssize(rows))];
}

// Whether one of a saved map's values fits.
template <class Map, class Which>
bool Holds(Map& map, Which which) {
  for (const auto [key, value] : map) {
    if (which(value)) return true;
  }
  return false;
}

// Of one kind, none comes again before all have been there. No two chains have the same order.
const TaskItems* DrawOrder(StorageActivityTaskGroup& run, int kind) {
  std::vector<const TaskItems*> rows = Tables().TaskItemsList.FindAll(&TaskItems::Task_id, kind);
  std::erase_if(rows, [&](const TaskItems* row) {
    return Holds(std::as_const(run.curTasks),
                 [&](const StorageActivityTaskItem& order) { return order.id == row->Id; });
  });
  auto& appeared = run.appearedTasks.GetOrAdd(kind).appearTasks;
  std::vector<const TaskItems*> fresh = rows;
  std::erase_if(fresh, [&](const TaskItems* row) { return appeared.Has(row->Id); });
  if (fresh.empty()) appeared.Clear();
  const TaskItems* drawn = AnyOf(fresh.empty() ? rows : fresh);
  if (drawn) appeared.Add(drawn->Id);
  return drawn;
}

int DrawPuzzle() { return Tables().PlumbingList[GameRandom().Int(0, std::ssize(Tables().PlumbingList))].Id; }

StorageActivityTaskItem* CurrentOrder(int taskId) {
  StorageActivityTaskGroup* run = Run();
  if (!run) return nullptr;
  for (auto [chain, order] : run->curTasks) {
    if (order.id == taskId) return &order;
  }
  return nullptr;
}

PipeKind KindOfPiece(int id) {
  const auto* piece = Tables().PlumbingItemList.Find(id);
  return piece ? PipeKind(piece->Atrr) : MergePlumbing::all;
}

}  // namespace

REGISTER(
    TaskSource, BoardType::plumbing, [] { return Orders().GetCurTasks(); },
    [](int taskId) { UIManager::Instance().OpenWindow("MergePlumbing/MergePlumbingTask", {taskId}); });

void MergePlumbingTaskManager::Init() {
  if (Run()) return;
  MergePlumbingModel::Instance().RecordIn(Runs());
  UnlockNextTask();
}

std::vector<TaskItemConfig> MergePlumbingTaskManager::GetCurTasks() const {
  std::vector<TaskItemConfig> orders;
  const StorageActivityTaskGroup* run = Run();
  for (const TaskGroup& chain : Tables().TaskGroupList) {
    const StorageActivityTaskItem* order = run ? run->curTasks.Find(chain.Id) : nullptr;
    if (const TaskItems* row = order ? Tables().TaskItemsList.Find(order->id) : nullptr)
      orders.push_back(OrderOf(*row));
  }
  return orders;
}

std::optional<TaskItemConfig> MergePlumbingTaskManager::GetTaskConfig(int taskId) const {
  const TaskItems* row = Tables().TaskItemsList.Find(taskId);
  return row ? std::optional(OrderOf(*row)) : std::nullopt;
}

bool MergePlumbingTaskManager::IsCurTask(int taskId) const { return CurrentOrder(taskId); }

bool MergePlumbingTaskManager::IsFinishTask(int taskId) const { return Run() && Run()->completedTasks.Has(taskId); }
int MergePlumbingTaskManager::GetFinishTaskCount() const { return Run() ? int(Run()->completedTasks.Count()) : 0; }

std::optional<ItemCounts> MergePlumbingTaskManager::CompeletTask(int taskId, bool isForce) {
  const std::optional<TaskItemConfig> order = GetTaskConfig(taskId);
  if (!order || !IsCurTask(taskId) || !MergePlumbingModel::Instance().IsActivityOpened()) return {};
  if (!isForce && !OrderRules::Take(order->Demands, MergeItemChangeMainTaskUse, taskId)) return {};
  StorageActivityTaskGroup& run = *Run();
  int filled = 0;
  for (auto [chain, item] : std::as_const(run.curTasks)) {
    if (item.id == taskId) filled = chain;
  }
  run.completedTasks.Set(taskId, run.curTasks.Take(filled));
  const ItemCounts paid = Rewards::Grant(
      order->Rewards,
      {{ItemChangeReason::Plumbing}, MergeEventArgs{.type = MergeItemChangePlumbing}, RewardBoard::Plumbing});
  MergeManager::Instance().counters.AddFinishTaskCount();
  UnlockNextTask();
  MergePlumbingModel::Instance().OweLevels();
  LarkmoorBiManager::SendGameEvent(GameEventFinishTask, {{"finish_task_id", filled},
                                                         {"finish_task_type", "mainTask"},
                                                         {"open_task_type", "plumbing"},
                                                         {"level", MergePlumbingModel::Instance().GetPlumbingLevel()}});
  return paid;
}

void MergePlumbingTaskManager::UnlockNextTask() {
  StorageActivityTaskGroup& run = *Run();
  const int filled = GetFinishTaskCount();
  for (const TaskGroup& chain : Tables().TaskGroupList) {
    if (filled < chain.StartTaskNum || filled >= chain.FinishTaskNum || run.curTasks.Has(chain.Id)) continue;
    const int kind = WeightedSelectionIndex(chain.Task_weight, std::identity());
    const TaskItems* row = kind < 0 ? nullptr : DrawOrder(run, chain.Task_id.at(kind));
    if (!row) continue;
    StorageActivityTaskItem& order = run.curTasks.GetOrAdd(chain.Id);
    order.id = row->Id;
    order.mapId = DrawPuzzle();
  }
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
}

// A slot hides a piece of its item's kind. What fits everywhere takes one that is left over.
MergePlumbingTaskManager::Puzzle MergePlumbingTaskManager::PuzzleOf(int taskId) {
  Puzzle puzzle{};
  StorageActivityTaskItem sample;
  StorageActivityTaskItem* current = CurrentOrder(taskId);
  StorageActivityTaskItem& order = current ? *current : sample;
  const auto* map = Tables().PlumbingList.Find(std::max<int>(order.mapId, 1));
  const std::optional<TaskItemConfig> config = GetTaskConfig(taskId);
  if (!map || !config || map->Maps.size() != puzzle.pieces.size()) return puzzle;
  puzzle.inlet = map->Inter;
  std::ranges::copy(map->Maps, puzzle.pieces.begin());

  std::vector<const MergePlumbing::MergeItem*> wanted;
  for (const ItemData& demand : config->Demands) {
    if (const auto* item = Tables().MergeItemList.Find(demand.id)) wanted.push_back(item);
  }
  std::ranges::stable_sort(wanted, {}, &MergePlumbing::MergeItem::Attr);
  for (const auto* item : wanted) {
    if (!order.demondsPos.Has(item->Id)) {
      std::vector<int> free;
      for (int place = 0; place < int(puzzle.pieces.size()); ++place) {
        const bool taken = Holds(order.demondsPos, [&](int slot) { return slot == place; });
        if (!taken && (item->Attr == MergePlumbing::all || KindOfPiece(puzzle.pieces[place]) == item->Attr))
          free.push_back(place);
      }
      if (free.empty()) continue;  // the tables' check rules it out
      order.demondsPos.Set(item->Id, free[GameRandom().Int(0, std::ssize(free))]);
    }
    puzzle.slots.at(order.demondsPos.Get(item->Id)) = true;
  }
  return puzzle;
}

void MergePlumbingTaskManager::DebugClearTask() {
  Runs().Remove(MergePlumbingModel::Instance().StorageKey());
  Init();
}

}  // namespace larkmoor
