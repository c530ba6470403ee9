/*
 * Runs a daily chain of orders and the favor that they earn. ResetDailyTask begins step 1 on a new
 * server day, and GenerateDailytaskAwards draws demand and award for a step and saves them, so
 * they don't change between visits. OnCompleteTask takes the demand, pays, adds favor and draws
 * the next step, until the last one closes the day. FavorMeter turns the points into levels with
 * gifts. The state lies in the hotel save, under mergeDailyTask and mergeFavor.
 */
#include "game/merge/orders/MergeDailyTaskManager.h"

#include <algorithm>

#include "game/config/GameConfigManager.h"
#include "game/config/TaskConfigManager.h"
#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/WeightedSelection.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMergeTasks.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

StorageMergeDailyTask& Today() { return HotelSave().mergeDailyTask; }
bool IsUnlocked() { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::dailyTask); }

// Of a line that the player knows, if there is one; of one that is new, only the lowest level.
const MergeItem* DrawDemand(const Dailytask& row) {
  const auto& seen = HotelSave().mergeUnlockItem;
  std::vector<int> lines = row.Range_mergeline;
  std::erase_if(lines, [&](int line) { return !seen.unlockLines.Has(line); });
  if (lines.empty()) lines = row.Range_mergeline;
  if (lines.empty()) return nullptr;

  const int line = lines[GameRandom().Int(0, std::ssize(lines))];
  const auto items = GameConfigManager::Instance().MergeItemList.FindAll(&MergeItem::In_ine, line);
  // One unlocked item is enough to make the line known here, whatever unlockLines says of it.
  const bool known = std::ranges::any_of(items, [&](const MergeItem* item) { return seen.unlockIds.Has(item->Id); });
  // Int excludes its upper bound, hence the + 1: with Level_min 3 and Level_max 5 it gives 3, 4 or
  // 5.
  const int level = known ? int(GameRandom().Int(row.Level_min, row.Level_max + 1)) : row.Level_min;
  const auto item = std::ranges::find(items, level, &MergeItem::Level);
  return item == items.end() ? nullptr : *item;
}

}  // namespace

void MergeDailyTaskManager::ResetDailyTask(bool force) {
  // With >=, a server time before the last reset doesn't start the day again. Forcing skips the
  // unlock check as well as that of the day.
  if (!force && (!IsUnlocked() || DayOf(Today().operateTime.When()) >= DayOf(ServerNow()))) return;
  Today().Clear();
  GenerateDailytaskAwards(1);
  // Stamped after Clear, which empties the record, and even if step 1 couldn't be made, so the
  // next unforced attempt comes on another day.
  Today().operateTime = ServerNow();
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
}

void MergeDailyTaskManager::ReMapDailytask() {
  if (Number() == 0 || Today().isComplete) return;
  // If the tables no longer know the saved item or its award, the same step is drawn anew and the
  // player keeps the place in the chain.
  if (!MergeConfigManager::GetItemConfig(Demand().id) || !MergeConfigManager::GetItemConfig(Award().id))
    GenerateDailytaskAwards(Number());
}

int64_t MergeDailyTaskManager::SecondsUntilReset() const {
  return SecondsUntil(MidnightAfter(Today().operateTime.When()), ServerNow());
}

void MergeDailyTaskManager::GenerateDailytaskAwards(int number) {
  const Dailytask* row = TaskConfigManager::Instance().DailytaskList.Find(number);
  const MergeItem* demand = row ? DrawDemand(*row) : nullptr;
  const int award = row ? WeightedSelectionIndex(row->Reward_power, std::identity()) : -1;
  StorageMergeDailyTask& today = Today();
  // Nothing of the order is written until both draws have succeeded. On failure the day is closed,
  // so that IsCompleteTask keeps the stale order from being filled.
  if (!demand || award < 0) {
    today.isComplete = true;
    return Log::Warning(Format("the tables can't make step {0} of the order of the day", number));
  }
  today.id = number;
  today.progress = number;
  today.demonds = demand->Id;
  today.demondsCount = row->Target_amount;
  // The index drawn from Reward_power picks both award and amount, so these three lists of the row
  // must run in parallel.
  today.awards = row->Rewards.at(award);
  today.awardsCount = row->Reward_amount.at(award);
}

bool MergeDailyTaskManager::IsCompleteTask() const {
  // Means that there is nothing to do, not just that all is done: it also holds before the first
  // reset, when the number is 0, while locked, and on a board other than the default one.
  return Today().isComplete || Number() == 0 || !IsUnlocked() ||
         MergeManager::Instance().boardType() != BoardType::defaultBoard;
}

bool MergeDailyTaskManager::IsCanCompleteTask() const {
  return !IsCompleteTask() && MergeManager::Instance().IsEnoughCount({Demand()});
}

bool MergeDailyTaskManager::IsDailyTaskUseMergeLine(int itemId) const {
  // The saved demand outlives the last step, so without the first check its line would count as
  // needed all day.
  return !IsCompleteTask() && OrderRules::IsSameLine(Demand().id, itemId);
}

int MergeDailyTaskManager::Number() const { return Today().id; }

int MergeDailyTaskManager::GetMaxDailytasakCount() const {
  return int(TaskConfigManager::Instance().DailytaskList.size());
}

const Dailytask* MergeDailyTaskManager::GetCurrentDailytaskConfig() const {
  return TaskConfigManager::Instance().DailytaskList.Find(Number());
}

ItemData MergeDailyTaskManager::Demand() const { return {Today().demonds, Today().demondsCount}; }
ItemData MergeDailyTaskManager::Award() const { return {Today().awards, Today().awardsCount}; }

std::optional<Rewards::Items> MergeDailyTaskManager::OnCompleteTask(bool force) {
  // Kept because drawing the next step changes Number(), while the reports below speak of the step
  // just finished.
  const int number = Number();
  if (IsCompleteTask()) return {};
  // Forcing skips only the taking of the items; award, favor and the next step follow as usual.
  if (!force && !OrderRules::Take({Demand()}, MergeItemChangeDailyTaskUse, number)) return {};

  const Rewards::Items paid = Rewards::Grant({Award()}, {ItemChangeReason::MainTaskReward});
  OrderRules::ReportItems(paid, MergeItemChangeDailyTaskGain, number);
  // Favor must be added before the next step is drawn, since the row is looked up by the current
  // number.
  if (const Dailytask* row = GetCurrentDailytaskConfig()) HotelSave().mergeFavor.current_favor += row->Reward_favor;
  OrderRules::CountFinished();
  // Steps run from 1 to the size of the table: with 5 rows, finishing 4 draws step 5, and
  // finishing 5 ends the day.
  if (number < GetMaxDailytasakCount()) {
    GenerateDailytaskAwards(number + 1);
  } else {
    Today().isComplete = true;
  }
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  OrderRules::ReportFinished("dailyTask", number, std::to_string(number + 1));
  return paid;
}

namespace FavorMeter {

// A save that holds no level yet counts as level 1.
int Level() { return std::max<int>(HotelSave().mergeFavor.lv, 1); }
int Points() { return HotelSave().mergeFavor.current_favor; }
const Favor* Row() { return TaskConfigManager::Instance().FavorList.Find(Level()); }
bool IsCanLevelUpFavor() { return Row() && Points() >= Row()->Favor_amount; }

std::optional<Rewards::Items> FavorLevelUp() {
  if (!IsCanLevelUpFavor()) return {};
  // Held from before the level rises: Row() then gives the next one, but cost, gift and report
  // belong to the level that was filled.
  const Favor& full = *Row();
  // The surplus carries over: 50 points against a need of 40 leave 10.
  HotelSave().mergeFavor.current_favor = Points() - full.Favor_amount;
  // The last level has no successor, so it stays and can be filled again for the same gift.
  HotelSave().mergeFavor.lv = std::min(Level() + 1, int(TaskConfigManager::Instance().FavorList.size()));
  Rewards::Items gift;
  for (int id : full.Reward) {
    const MergeItem* row = MergeConfigManager::GetItemConfig(id);
    if (!row) continue;
    gift.push_back({id, 1});
    LarkmoorBiManager::SendMergeEvent(
        {.type = MergeItemChangeFavorChest, .a = MergeReports::Of(*row), .extras = {{"level", full.Task_id}}});
  }
  return Rewards::Grant(gift, {ItemChangeReason::MainTaskReward});
}

}  // namespace FavorMeter
}  // namespace larkmoor
