// The debug menu's entries that only look at the daily rewards' records, or wipe them.
#include "game/config/TaskConfigManager.h"
#include "game/core/Format.h"
#include "game/events/daily/DailyBonusModel.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

REGISTER(DebugCfg, DebugTab::Day30, "打印", "show daily bonus", "", [](DebugCall& call) {
  const DailyBonusModel& bonus = DailyBonusModel::Instance();
  call.Show(Format("days claimed: {0}, gift progress: {1}", bonus.Count(), bonus.GiftProgress()));
});

REGISTER(DebugCfg, DebugTab::Common, "ClearDailyBonus", "last login yesterday", "", [](DebugCall& call) {
  const int yesterday = Utils::GetDayBySeconds(Utils::GetTimeStampSeconds()) - 1;
  HotelSave().lastLoginDay = yesterday;
  HotelSave().lastClaimDailyBonusDay = yesterday;
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::MergeTasks, "清除周卡记录", "forget weekly card", "", [](DebugCall& call) {
  StoragePrivilegeCard& card = HotelSave().privilegeCard;
  card.weeklyCardPopTime = 0;
  card.weeklyCardBuyTime = 0;
  card.weeklyCardBuyCount = 0;
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "删除物品发放标记", "unsettle amends", "", [](DebugCall& call) {
  HotelSave().getPayBack = false;
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "完成所有物品发放任务", "earn all amends", "", [](DebugCall& call) {
  TaskManager& orders = TaskManager::Instance();
  for (const Payback& row : TaskConfigManager::Instance().PaybackList) {
    if (const Task* order = orders.GetTaskById(row.Task_id)) orders.DebugToCompleteOneTask(row.Task_id, order->Group);
  }
  call.CloseMenu();
});

}  // namespace larkmoor
