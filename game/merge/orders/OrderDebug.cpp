/*
 * Fills the debug menu with commands that complete, clear or alter the guests' orders, the order
 * of the day and the great orders. A command reads its arguments from the call, then asks a
 * manager to act or writes straight into the hotel save, and closes the menu; only the balloon
 * rates are shown as text instead. Commands on the favor go through Changed, which sends the event
 * that a bare write to the save doesn't.
 */
#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/merge/orders/EpicTaskManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

constexpr int RetiredItem = 99999;  // no table has it

void Changed(DebugCall& call) {
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  call.CloseMenu();
}

}  // namespace

// --- The guests' orders

REGISTER(DebugCfg, DebugTab::MergeTasks, "完成当前任务", "fill orders", "rounds", [](DebugCall& call) {
  // A round settles the orders that are current when it starts, without taking their demands;
  // those that they open wait for the next. So 2 rounds fill the present orders and then their
  // followers.
  for (int round = call.Int(1, 1); round > 0; --round) TaskManager::Instance().CompelteTaslDebug();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "完成任务", "mark order done", "order, room", [](DebugCall& call) {
  const Task* row = TaskManager::Instance().GetTaskById(call.Int(1));
  if (!row) call.Refuse("there is no such order");
  // Pays nothing. Without a second argument the order's own room is meant. Followers open at once
  // only if the order is current in the present room; otherwise it is merely marked as done.
  TaskManager::Instance().DebugToCompleteOneTask(row->Task_id, call.Int(2, row->Group));
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Merge, "删除任务存档", "clear orders", "", [](DebugCall& call) {
  // Only the present room starts anew; the orders of other rooms stay as they are.
  TaskManager::Instance().ClearTask();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "查看rv气球概率", "show balloon rates", "", [](DebugCall& call) {
  std::string text;
  for (const auto [line, rate] : TaskManager::Instance().GetRvBubbleRate()) text += Format("{0}:{1} \n", line, rate);
  call.Show(text);
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "删除进度奖励", "clear progress rewards", "", [](DebugCall& call) {
  HotelSave().decoRewards.Clear();
  call.CloseMenu();
});

// --- The order of the day

REGISTER(DebugCfg, DebugTab::MergeTasks, "完成每日任务", "fill daily order", "", [](DebugCall& call) {
  if (!MergeDailyTaskManager::Instance().OnCompleteTask(true)) call.Refuse("there is none to fill");
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "重置每日任务", "reset daily order", "", [](DebugCall& call) {
  MergeDailyTaskManager::Instance().ResetDailyTask(true);
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "增加好感度", "add favor", "count", [](DebugCall& call) {
  HotelSave().mergeFavor.current_favor += call.Int(1, 1);
  Changed(call);
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "清除好感度", "clear favor", "", [](DebugCall& call) {
  HotelSave().mergeFavor.Clear();
  Changed(call);
});

REGISTER(DebugCfg, DebugTab::MergeCompatibility, "每日任务所需变成删除物品", "retire daily demand", "",
         [](DebugCall& call) {
           // Goes past the manager and sends no event: the id lies in the save until something
           // reads it.
           HotelSave().mergeDailyTask.demonds = RetiredItem;
           call.CloseMenu();
         });

REGISTER(DebugCfg, DebugTab::MergeCompatibility, "每日任务奖励变成删除物品", "retire daily award", "",
         [](DebugCall& call) {
           HotelSave().mergeDailyTask.awards = RetiredItem;
           call.CloseMenu();
         });

// --- The great orders

REGISTER(DebugCfg, DebugTab::EpicTasks, "完成史诗任务", "fill great order", "order", [](DebugCall& call) {
  if (!EpicTaskManager::Instance().CompeleteEpicTask(call.Int(1), true)) call.Refuse("that one isn't current");
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::EpicTasks, "清除史诗任务", "clear great orders", "", [](DebugCall& call) {
  EpicTaskManager::Instance().DebugResetAll();
  EpicTaskManager::Instance().RefreshEpicTask();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::EpicTasks, "设置偏移天数", "shift great orders", "days", [](DebugCall& call) {
  if (call.Int(1) < 1) call.Refuse("at least one day");
  // Set before the refresh, so that the refresh already finds the new offset.
  EpicTaskManager::Instance().debugDayOffset = call.Int(1);
  EpicTaskManager::Instance().RefreshEpicTask();
  call.CloseMenu();
});

}  // namespace larkmoor
