/*
 * Keeps the guests' orders in the hotel save by room: which are current, which are completed, and
 * what follows them. Init picks the room and has to run before the queries about current orders,
 * which read curGroupId_. It mends the saved list, then sees that the demands can be met.
 * CompleteTask takes the demands, Settle pays, and CompleteTaskHelp moves the order to the
 * completed ones, opens its followers and sends the events. Following decides from the table rows
 * alone what comes next, and the table check applies the same rules to find broken chains.
 */
#include "game/merge/orders/TaskManager.h"

#include <algorithm>
#include <set>

#include "game/config/GameConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"
#include "game/config/TaskConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/WeightedSelection.h"
#include "game/core/events/LiveEvents.h"
#include "game/flow/OpenConditions.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderRules.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageMergeTasks.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

const ConfigTable<Task>& Rows() { return TaskConfigManager::Instance().TaskList; }

// A -1 in the list marks an order that is there from the start of its room.
bool OpensRoom(const Task& task) { return std::ranges::count(task.PreTasksStr, -1) > 0; }

// The first orders for the places after this one.
std::vector<int> FirstAfter(const TableRoom_Node& place) {
  std::vector<int> first;
  for (int next : place.Node_Next) {
    for (const Task* row : Rows().FindAll(&Task::Taskgroup_id, next)) {
      if (row->Order == 1) first.push_back(row->Task_id);
    }
  }
  return first;
}

// The orders that come once this one, of that place, is filled.
std::vector<int> Following(const Task& task, const TableRoom_Node* place) {
  // The cases in turn: no marks and a Design_point of -1 lead to the next id, so 1003 to 1004,
  // whether or not that row exists; marks without a -1 lead nowhere; {-1, 1005} leads to 1005; the
  // rest, such as {-1} alone, leads to the first orders of the places after this one.
  const std::vector<int>& marks = task.PreTasksStr;
  if (marks.empty() && task.Design_point == -1) return {task.Task_id + 1};
  if (!marks.empty() && !OpensRoom(task)) return {};
  if (marks.size() > 1) return {marks[1]};
  return place ? FirstAfter(*place) : std::vector<int>();
}

int PlaceInList(const StorageTaskGroup& group, int taskId) {
  return group.curTasks.FindIndex([&](const StorageTaskItem& item) { return item.id == taskId; });
}

// Where two ways lead to the same order, it is given out only once.
bool Open(StorageTaskGroup& group, int taskId, size_t place) {
  if (PlaceInList(group, taskId) >= 0 || group.completedTasks.Has(taskId)) return false;
  group.curTasks.Insert(place, std::make_unique<StorageTaskItem>()).id = taskId;
  return true;
}

}  // namespace

FILL_HOOK(ReportFacts::TotalTask, [] { return TaskManager::Instance().GetFinishTaskCount(); });
FILL_HOOK(OpenConditions::HasFilledOrder, [](int id) { return TaskManager::Instance().IsFinishTaskById(id); });

// The room is set first, as the steps after it read curGroupId_. Producers come after the list has
// been mended, since they are judged by its demands. Finished orders report their places again at
// each call, so TaskOnLockRoomNode has to bear repeats.
void TaskManager::Init(int roomId) {
  curGroupId_ = roomId;
  PutOrdersRight(OpenGroup(roomId));
  OpenAfterStars(OpenGroup(roomId));
  SupplyProducers();
  for (const auto [id, item] : OpenGroup(roomId).completedTasks) {
    const Task* row = GetTaskById(id);
    if (row && row->Design_point > 0) RoomManager::Instance().TaskOnLockRoomNode(row->Design_point);
  }
}

// A save from before the tables changed may ask for orders that are gone, and lack those that now follow.
void TaskManager::PutOrdersRight(StorageTaskGroup& group) {
  const auto isGone = [&](const StorageTaskItem& item) {
    const Task* row = GetTaskById(item.id);
    return !row || row->Group != curGroupId_ || group.completedTasks.Has(item.id);
  };
  // Each removal shifts the indexes, so the search starts anew. The warning runs before RemoveAt
  // and can still read the id.
  for (int gone; (gone = group.curTasks.FindIndex(isGone)) >= 0; group.curTasks.RemoveAt(size_t(gone)))
    Log::Warning(Format("room {0} has no order {1} to fill any more", curGroupId_, int(group.curTasks[gone].id)));
  for (const Task* row : Rows().FindAll(&Task::Group, curGroupId_)) {
    const bool done = group.completedTasks.Has(row->Task_id);
    // A done order needs its followers, an opener that isn't done needs to be there itself, and
    // other orders wait. With 1 done and 2 missing in a chain of 1, 2, 3, only 2 is added.
    for (const int next : done ? NextTasksOf(*row) : OpensRoom(*row) ? std::vector{row->Task_id} : std::vector<int>()) {
      if (GetTaskById(next) && Open(group, next, group.curTasks.Count()))
        Log::Warning(Format("room {0} gets the order {1} that it lacks", curGroupId_, next));
    }
  }
}

// A place that no order earns opens those for the places after it once it has been paid for.
void TaskManager::OpenAfterStars(StorageTaskGroup& group) {
  const auto isOwned = [](int place) {
    const RoomNode* node = RoomManager::Instance().GetNode(place);
    return node && node->Status() >= NodeStatus::Own;
  };
  for (const TableRoom_Node* place : DataVisiter::Instance().GetRoomNodeCfg(curGroupId_)) {
    if (FindRoomNodeTask(place->id) || !isOwned(place->id)) continue;
    for (const int first : FirstAfter(*place)) {
      // Where the next place is owned too, its orders have nothing left to earn and stay closed.
      if (!isOwned(GetTaskById(first)->Taskgroup_id)) Open(group, first, group.curTasks.Count());
    }
  }
}

// Orders bring the parts of each producer before they ask for what it gives. Where these are gone, nothing could ever
// be made again.
void TaskManager::SupplyProducers() {
  const auto& items = GameConfigManager::Instance().MergeItemList;
  // Counts in pieces of level 1: level 1 is 1, level 4 is 8. The cap at 30 keeps the shift within
  // an int.
  const auto parts = [](const MergeItem& row) { return 1 << std::min(row.Level - 1, 30); };  // two make the next level
  const StorageMergeBoard& board = BoardKindEntry::Find(BoardType::defaultBoard)->Enter();
  if (board.items.Empty()) return;  // it is yet to be laid out
  std::map<int, int> owned;         // by line
  // Bags and waiting rewards count too, so a producer that lies there isn't sent again.
  for (const auto* list : {&board.items, &board.bags, &board.vipBags, &board.rewards}) {
    for (const StorageMergeItem& item : *list) {
      if (const MergeItem* row = MergeConfigManager::GetItemConfig(item.id)) owned[row->In_ine] += parts(*row);
    }
  }
  for (const auto& [id, count] : GetDemandCounts()) {
    const MergeItem* least = nullptr;
    bool supplied = false;
    for (const MergeItem& row : items) {
      const bool lasts = MergeConfigManager::IsCanProductItem(&row) && !row.Onelife;
      const auto leadsThere = [id = id](int output) { return OrderRules::IsSameLine(output, id); };
      if (!lasts || std::ranges::none_of(row.Output, leadsThere)) continue;
      // Parts are enough: a producer of level 4 needs 8, which two pieces of level 3 make up.
      supplied |= owned[row.In_ine] >= parts(row);
      if (!least || row.Level < least->Level) least = &row;
    }
    if (supplied || !least) continue;
    Log::Warning(Format("nothing here can make item {0}: a producer {1} is on its way", id, least->Id));
    MergeManager::Instance().rewards.Add(least->Id, 1, BoardType::defaultBoard);
    // Counted at once, so that a second demand met by the same producer doesn't send another.
    owned[least->In_ine] += parts(*least);
  }
}

StorageTaskGroup& TaskManager::OpenGroup(int roomId) {
  StorageTaskGroup& group = HotelSave().taskGroups.GetOrAdd(roomId);
  // Openers are put in only while nothing is current or completed, so a room whose orders are all
  // filled isn't started over.
  if (group.curTasks.Empty() && group.completedTasks.Empty()) {
    for (const Task* row : Rows().FindAll(&Task::Group, roomId)) {
      if (OpensRoom(*row)) group.curTasks.Add().id = row->Task_id;
    }
  }
  return group;
}

// Ids without a row in this room are left out, so callers may use GetTaskById and GetTaskConfig on
// the rest unchecked. The sort is stable: orders with the same Display_order keep their places in
// the save.
std::vector<int> TaskManager::GetCurTasks() const {
  const StorageTaskGroup* group = HotelSave().taskGroups.Find(curGroupId_);
  if (!group) return {};
  std::vector<int> ids;
  for (const StorageTaskItem& item : group->curTasks) {
    const Task* row = GetTaskById(item.id);
    if (row && row->Group == curGroupId_) ids.push_back(item.id);
  }
  std::ranges::stable_sort(ids, {}, [&](int id) { return GetTaskById(id)->Display_order; });
  return ids;
}

// Each order is judged alone. If two ask for one of the same item and the board has one, both are
// listed, though only one can be filled.
std::vector<int> TaskManager::GetCanCompleteTask() const {
  std::vector<int> ids = GetCurTasks();
  std::erase_if(ids, [&](int id) { return !MergeManager::Instance().IsEnoughCount(GetTaskConfig(id)->Demands); });
  return ids;
}

bool TaskManager::IsCurTask(int taskId) const { return std::ranges::count(GetCurTasks(), taskId) > 0; }

bool TaskManager::IsCanCompleteByNode(int nodeId) const {
  return std::ranges::any_of(GetCanCompleteTask(), [&](int id) { return GetTaskById(id)->Design_point == nodeId; });
}

std::map<int, int> TaskManager::GetDemandCounts() const {
  std::map<int, int> counts;
  for (int taskId : GetCurTasks()) {
    for (const auto [id, count] : GetTaskConfig(taskId)->Demands) counts[id] += count;
  }
  return counts;
}

bool TaskManager::IsTaskUseMergeLine(int itemId) const {
  return std::ranges::any_of(GetDemandCounts(),
                             [&](const auto& demand) { return OrderRules::IsSameLine(demand.first, itemId); });
}

// Nothing has changed when it returns empty, be it that the order isn't current or that the
// demands aren't all there.
std::optional<ItemCounts> TaskManager::CompleteTask(int taskId) {
  if (!IsCurTask(taskId)) return {};
  const TaskItemConfig& order = *GetTaskConfig(taskId);
  if (!OrderRules::Take(order.Demands, MergeItemChangeMainTaskUse, taskId)) return {};
  const ItemCounts paid = Settle(order);
  std::string opened;
  for (int next : order.NextTasks) opened += std::to_string(next) + ",";
  OrderRules::ReportFinished("mainTask", taskId, opened);
  return paid;
}

// Takes no demands; that is up to the caller. The place is unlocked before CompleteTaskHelp sends
// its events. The room's first order is kept out of CountFinished, though GetFinishTaskCount
// includes it.
ItemCounts TaskManager::Settle(const TaskItemConfig& order) {
  const Task& row = *GetTaskById(order.taskId);
  const ItemCounts paid =
      Rewards::Grant(order.Rewards, {{ItemChangeReason::MainTaskReward, {{"task_id", order.taskId}}}});
  OrderRules::ReportItems(paid, MergeItemChangeMainTaskGain, order.taskId);
  if (row.Xp > 0) GameEventDispatcher::Instance().Dispatch(TaskEvent::ADD_EXPERENCE_COUNT, row.Xp);
  if (row.Design_point > 0) RoomManager::Instance().TaskOnLockRoomNode(row.Design_point);
  if (order.taskId != GetFirstNodeTaskId()) OrderRules::CountFinished();
  CompleteTaskHelp(order);
  return paid;
}

// What follows takes its place in the list.
void TaskManager::CompleteTaskHelp(const TaskItemConfig& order) {
  // The order has to be among the current ones, or there is no index to remove.
  StorageTaskGroup& group = OpenGroup(order.Group);
  size_t place = PlaceInList(group, order.taskId);
  group.curTasks.RemoveAt(place);
  group.completedTasks.GetOrAdd(order.taskId).id = order.taskId;
  // Open adds 1 for each order inserted. From place 2, the first follower goes to 2 and the next
  // to 3; one that is refused leaves no gap.
  for (int next : order.NextTasks) place += Open(group, next, place);
  // Comes after the followers are in, so that their demands are looked at too. The events go last,
  // when the save is up to date.
  SupplyProducers();
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

const TaskItemConfig* TaskManager::GetTaskConfig(int taskId) const {
  const Task* row = GetTaskById(taskId);
  if (!row) return nullptr;
  // Built at the first request and kept, so NextTasks is worked out once for each order.
  const auto [built, isNew] = taskDict_.try_emplace(taskId, *row);
  if (isNew) built->second.NextTasks = NextTasksOf(*row);
  return &built->second;
}

std::vector<int> TaskManager::NextTasksOf(const Task& task) const {
  return Following(task, DataVisiter::Instance().GetNodeConfigById(task.Taskgroup_id));
}

CHECK_TABLES(OrderChains) {
  const HomeTable<TableRoom_Node> places;
  std::set<int> given;
  for (const TableRoom_Node& place : places) {
    if (Rows().Find(&Task::Design_point, place.id)) continue;
    for (const int first : FirstAfter(place)) given.insert(first);
  }
  Each(Rows(), [&](const Task& task) {
    if (OpensRoom(task)) given.insert(task.Task_id);
    for (int id : Following(task, places.Find(task.Taskgroup_id))) {
      const Task* next = Rows().Find(id);
      // Catches the jump to the next id: a last order 1007 with a Design_point of -1 leads to
      // 1008, which is missing or belongs to another room.
      Need(next && next->Group == task.Group,
           Format("it leads to order {0}, which its room lacks; a place's last order needs a Design_point", id));
      given.insert(id);
    }
  });
  Each(Rows(),
       [&](const Task& task) { Need(given.contains(task.Task_id), "no order leads to it: see docs/rooms.md"); });
}

const Task* TaskManager::GetTaskById(int taskId) const { return Rows().Find(taskId); }

std::vector<const Task*> TaskManager::GetTaskGroup(int nodeId) const {
  return Rows().FindAll(&Task::Taskgroup_id, nodeId);
}

const Task* TaskManager::FindRoomNodeTask(int nodeId) const { return Rows().Find(&Task::Design_point, nodeId); }

int TaskManager::GetFirstNodeTaskId() const {
  for (const Task& task : Rows()) {
    if (task.Group == curGroupId_ && OpensRoom(task)) return task.Task_id;
  }
  return -1;
}

bool TaskManager::IsFinishTask(int taskId, int roomId) const {
  const StorageTaskGroup* group = HotelSave().taskGroups.Find(roomId);
  return group && group->completedTasks.Has(taskId);
}

bool TaskManager::IsFinishTaskById(int taskId) const {
  for (const auto [room, group] : HotelSave().taskGroups) {
    if (group.completedTasks.Has(taskId)) return true;
  }
  return false;
}

bool TaskManager::IsFinishTaskNode(int nodeId) const {
  const Task* task = FindRoomNodeTask(nodeId);
  return task && IsFinishTask(task->Task_id, task->Group);
}

int TaskManager::GetFinishTaskCount() const {
  int count = 0;
  for (const auto [room, group] : HotelSave().taskGroups) count += int(group.completedTasks.Count());
  return count;
}

std::map<int, int> TaskManager::GetRvBubbleRate() const {
  std::map<int, int> rates;
  for (const auto [id, count] : GetDemandCounts()) {
    if (const MergeItem* item = MergeConfigManager::GetItemConfig(id)) rates[item->In_ine] += item->Sold_gold * count;
  }
  for (auto& [lineId, rate] : rates) {
    const MergeLine* line = MergeConfigManager::GetMergeLineByLine(lineId);
    // Demands worth 60, a GetLineSoldGold of 20 and a Balloon_power of 3 give 3 * (60 - 20) = 120.
    // A line without a row gets 0.
    rate = line ? line->Balloon_power * (rate - MergeManager::Instance().GetLineSoldGold(lineId)) : 0;
  }
  return rates;
}

int TaskManager::GetTaskRvRate() const {
  const std::map<int, int> rates = GetRvBubbleRate();
  // An index in the order of the map is drawn, then turned back into the line's id; -1 means that
  // none was drawn.
  const int drawn = WeightedSelectionIndex(rates, [](const auto& rate) { return rate.second; });
  return drawn < 0 ? -1 : std::next(rates.begin(), drawn)->first;
}

void TaskManager::ClearTask() {
  HotelSave().taskGroups.Remove(curGroupId_);
  Init(curGroupId_);
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
}

void TaskManager::DebugToCompleteOneTask(int taskId, int roomId) {
  StorageTaskGroup& group = OpenGroup(roomId);
  // Elsewhere the order is only marked. When Init next runs for that room, PutOrdersRight drops it
  // from the current ones and opens its followers.
  if (roomId == curGroupId_ && IsCurTask(taskId)) return CompleteTaskHelp(*GetTaskConfig(taskId));
  group.completedTasks.GetOrAdd(taskId).id = taskId;
}

std::optional<ItemCounts> TaskManager::CompelteTaskByIdDebug(int taskId) {
  if (!IsCurTask(taskId)) return {};
  return Settle(*GetTaskConfig(taskId));
}

void TaskManager::CompelteTaslDebug() {
  // GetCurTasks returns a copy, so the saved list may change while this one is worked through.
  for (int taskId : GetCurTasks()) CompelteTaskByIdDebug(taskId);
}

}  // namespace larkmoor
