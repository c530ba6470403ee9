#include "game/events/daily/DailyBonusModel.h"

#include "game/config/DailyTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/RewardEvents.h"
#include "game/events/frame/ActivityEntity.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using Activity::Now;
constexpr auto Reason = BiEventLarkmoor::ItemChangeReason::DailyBonus;

StorageDailyBonus& Data() { return HotelSave().storageDailyBonus; }
bool IsBeforeToday(int64_t claimed) { return Activity::DayOf(claimed) < Activity::DayOf(Now()); }

int Days(const DebugCall& call, int most) {
  if (call.Int(1) < 0 || call.Int(1) > most) call.Refuse(Format("there are {0} days", most));
  return call.Int(1);
}

}  // namespace

bool DailyBonusModel::CheckDailyBonus() const {
  return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::DailyBonusUnlockLevel) &&
         IsBeforeToday(Data().day30LastClaimTime);
}

bool DailyBonusModel::TryPopDailyBonus() {
  RollOver();
  return CheckDailyBonus() && GetConfigByDay(Count()) && UIManager::Instance().OpenWindow(Window);
}

void DailyBonusModel::RollOver() {
  if (Data().first30DayLogin == 0) Data().first30DayLogin = Now();
  if (Count() >= WeekDays && IsBeforeToday(Data().day30LastClaimTime)) {
    Data().day30count = 0;
    Data().day30Finish = true;
  }
  if (GiftProgress() >= DailyDays && CanDoProgress()) Data().day30GiftProgress = 0;
}

int DailyBonusModel::Count() const { return Data().day30count; }

const DailyBonus* DailyBonusModel::GetConfigByDay(int day) const {
  const auto& rows = DailyBonusConfigManager::Instance().DailyBonusList;
  const auto row = size_t(Data().day30Finish ? day + WeekDays : day);
  return row < rows.size() ? &rows[row] : nullptr;
}

Rewards::Items DailyBonusModel::ClaimBonus() {
  RollOver();
  const DailyBonus* day = GetConfigByDay(Count());
  if (!day || !CheckDailyBonus()) return {};
  ++Data().day30count;
  Data().day30LastClaimTime = Now();
  const MergeEventArgs report{.type = MergeItemChangeDailyBonus, .isChange = true, .extras = {{"day", Count()}}};
  return Rewards::Grant({{day->DailyReward, day->RewardNum}}, {Reason, report});
}

int DailyBonusModel::GiftProgress() const { return Data().day30GiftProgress; }
bool DailyBonusModel::CanDoProgress() const { return IsBeforeToday(Data().day30LastGiftProgressTime); }

Rewards::Items DailyBonusModel::TryClaimGift() {
  RollOver();
  if (!CanDoProgress()) return {};
  ++Data().day30GiftProgress;
  Data().day30LastGiftProgressTime = Now();
  for (const SignBonus* gift : Gifts()) {
    if (gift->BonusOrder != GiftProgress()) continue;
    EventDispatcher::DispatchEvent(Events::CLAIM_DAILY_BONUS);
    return Rewards::Grant(ItemData::Zip(gift->Bonus, gift->BonusNum), {Reason});
  }
  return {};
}

std::vector<const SignBonus*> DailyBonusModel::Gifts() {
  std::vector<const SignBonus*> gifts;
  for (const SignBonus& gift : DailyBonusConfigManager::Instance().SignBonusList) {
    if (!gift.Bonus.empty()) gifts.push_back(&gift);
  }
  return gifts;
}

REGISTER(DebugCfg, DebugTab::Day30, "清空", "reset daily bonus", "", [](DebugCall& call) {
  Data().Clear();
  DailyBonusModel::Instance().TryPopDailyBonus();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Day30, "设置签到天数", "set days claimed", "days",
         [](DebugCall& call) { Data().day30count = Days(call, DailyBonusModel::WeekDays); });
REGISTER(DebugCfg, DebugTab::Day30, "设置宝箱进度", "set gift progress", "days",
         [](DebugCall& call) { Data().day30GiftProgress = Days(call, DailyBonusModel::DailyDays); });
REGISTER(DebugCfg, DebugTab::Day30, "跨天", "next bonus day", "", [](DebugCall& call) {
  Data().day30LastClaimTime -= Activity::Day;
  Data().day30LastGiftProgressTime -= Activity::Day;
  DailyBonusModel::Instance().TryPopDailyBonus();
  call.CloseMenu();
});

}  // namespace larkmoor
