/*
 * Holds the steps that the kinds of orders have in common. CatchUp brings the orders up to date
 * with the room and the day. To fill an order, Take removes and reports the demands, and only if
 * it returns true may the pay be granted; ReportItems, CountFinished and ReportFinished then pass
 * on what was gained and filled.
 */
#include "game/merge/orders/OrderRules.h"

#include "game/flow/UnlockManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/merge/orders/EpicTaskManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/TaskManager.h"

namespace larkmoor::OrderRules {

// The guests' orders are left alone while there is no current room, and the great orders join in
// only once they are unlocked.
void CatchUp() {
  if (const Room* room = RoomManager::Instance().CurrentInOrStrorageRoom()) TaskManager::Instance().Init(room->Id());
  MergeDailyTaskManager::Instance().ResetDailyTask(false);
  MergeDailyTaskManager::Instance().ReMapDailytask();
  if (UnlockManager::IsOpen(UnlockManager::MergeUnlockType::EpicTaskUnlockLevel))
    EpicTaskManager::Instance().RefreshEpicTask();
}

bool IsSameLine(int itemId, int otherId) {
  const MergeItem *item = MergeConfigManager::GetItemConfig(itemId),
                  *other = MergeConfigManager::GetItemConfig(otherId);
  return item && other && item->In_ine == other->In_ine;
}

bool Take(const ItemCounts& demands, MergeEventType report, int taskId) {
  if (!MergeManager::Instance().Consume(demands)) return false;
  ReportItems(demands, report, taskId);
  return true;
}

void ReportItems(const ItemCounts& items, MergeEventType report, int taskId) {
  // One report for each piece: 3 of an item give three. Ids without a merge row are passed over.
  for (const auto [id, count] : items) {
    const MergeItem* row = MergeConfigManager::GetItemConfig(id);
    for (int i = 0; row && i < count; ++i) MergeReports::Changed(report, *row, {{"task_id", taskId}});
  }
}

void CountFinished() {
  MergeManager::Instance().counters.AddFinishTaskCount();
  MergeEvent::Raise(MergeEvent::ORDER_FILLED);
}

void ReportFinished(std::string_view kind, int taskId, const std::string& opened) {
  // The same kind stands for the finished and the opened orders; `opened` comes as a ready-made
  // list such as "12,13,".
  const std::string type(kind);
  LarkmoorBiManager::SendGameEvent(
      GameEventFinishTask,
      {{"finish_task_id", taskId}, {"finish_task_type", type}, {"open_task_id", opened}, {"open_task_type", type}});
}

}  // namespace larkmoor::OrderRules
