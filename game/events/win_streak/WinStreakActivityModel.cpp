#include "game/events/win_streak/WinStreakActivityModel.h"

#include <climits>

#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/core/WeightedSelection.h"
#include "game/events/win_streak/WinStreakTables.h"
#include "game/flow/OpenConditions.h"
#include "game/sdk/analytics/BiEventBellcrest.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageLevelActivities.h"

namespace larkmoor {
namespace {

using WinStreak::WinStreakBonus;
using WinStreak::WinStreakConfig;
using Streak = WinStreakActivityModel;

const WinStreakConfigManager& Tables() { return WinStreakConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityWinStreak; }

const WinStreakConfig* RowOf(int wins) {
  const WinStreakConfig* found = nullptr;
  for (const WinStreakConfig& row : Tables().WinStreakConfigList) {
    if (row.WinTimes == wins) found = &row;
  }
  return found;
}

// The first row with a gift that takes at least so many wins. Beyond the table its last gift comes again and again.
const WinStreakConfig* GiftRowFrom(int wins) {
  const WinStreakConfig *next = nullptr, *last = nullptr;
  for (const WinStreakConfig& row : Tables().WinStreakConfigList) {
    if (row.WinTimes % Streak::WINSTREAK_CYCLE) continue;
    if (!last || row.WinTimes > last->WinTimes) last = &row;
    if (row.WinTimes >= wins && (!next || row.WinTimes < next->WinTimes)) next = &row;
  }
  return next ? next : last;
}

const WinStreakBonus* BonusFrom(int wins, const StorageActivityWinStreak& run) {
  const WinStreakConfig* row = GiftRowFrom(wins);
  if (!row) return nullptr;
  return Tables().WinStreakBonusList.Find(run.winLevelRewardMax < row->WinTimes ? row->BonusIdFirst : row->BonusId);
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_WIN_STREAK", LiveEvent::Of<Streak>);

void Streak::InitFromServerData(const ResActivity& record) {
  ScheduledRun::InitFromServerData(record);
  WinStreakConfigManager::Instance().Use(record.Config);
  RecordIn(Runs());
}

bool Streak::IsActivityOpened() const {
  if (!ScheduledRun::IsActivityOpened() || Tables().WinStreakBaseList.empty() || !Run()) return false;
  const auto& base = Tables().WinStreakBaseList[0];
  return ActivityModel::CheckOpenType(base.OpenType, base.OpenTypeParam);
}

StorageActivityWinStreak* Streak::Run() const { return initedFromServer ? Runs().Find(StorageKey()) : nullptr; }

int Streak::GetWinLevelContinuousAmount() const {
  if (!IsActivityOpened()) return 0;
  return played_ ? played_->wins : int(Run()->winLevelContinuousAmount);
}

int Streak::GetGoldenOrderCount() const {
  const int wins = GetWinLevelContinuousAmount();
  if (wins == 0) return 0;
  const WinStreakConfig* row = RowOf(wins);
  if (!row) row = GiftRowFrom(INT_MAX);
  return row ? row->GoldOrder : 0;
}

int Streak::StepsToGift() const {
  return CanGetReward() ? WINSTREAK_CYCLE : GetWinLevelContinuousAmount() % WINSTREAK_CYCLE;
}

int Streak::PrizesInGift() const {
  if (CanGetReward()) return std::max(int(Run()->prizesInGift), int(Gift().size()));
  const WinStreakBonus* next = IsActivityOpened() ? BonusFrom(GetWinLevelContinuousAmount() + 1, *Run()) : nullptr;
  return next ? next->Times : 0;
}

Rewards::Items Streak::Gift() const {
  if (!IsActivityOpened()) return {};
  if (const auto waiting = Waiting().Items(); !waiting.empty()) return waiting;
  const WinStreakBonus* next = BonusFrom(GetWinLevelContinuousAmount() + 1, *Run());
  return next ? ItemData::Zip(next->Item, next->Count) : Rewards::Items();
}

bool Streak::CanGetReward() const { return IsActivityOpened() && Waiting(); }

void Streak::GetReward(Callback<> then) {
  if (!CanGetReward()) return then();
  Report(CommonOpsEventAction::Reward);
  Run()->prizesInGift = 0;
  Rewards::GiveInBox(Waiting().Take(), {BiEventBellcrest::ItemChangeReason::WinStreak}, GiftBoxType::Purple,
                     std::move(then));
}

void Streak::OnLevelStart(int levelId) {
  if (played_ || !IsActivityOpened() || HotelConfigManager::Instance().IsDisableWinStreakLevel(levelId)) return;
  played_ = {StorageKey(), std::exchange(Run()->winLevelContinuousAmount, 0), Waiting(), EndTime};
  Report(CommonOpsEventAction::Play);
}

// It counts for the run in which the level began, also if that has ended meanwhile.
void Streak::OnLevelSuccess() {
  const auto played = std::exchange(played_, {});
  StorageActivityWinStreak* run = played ? Runs().Find(played->run) : nullptr;
  if (!run) return;
  run->winLevelContinuousAmount = played->wins + 1;
  if (run->winLevelContinuousAmount % WINSTREAK_CYCLE == 0) OweGift(*run, *played);
}

void Streak::OweGift(StorageActivityWinStreak& run, const Played& played) {
  const int wins = run.winLevelContinuousAmount;
  const WinStreakBonus* bonus = BonusFrom(wins, run);
  if (!bonus) return;
  Rewards::Items drawn;
  for (int i = 0; i < bonus->Times; ++i) {
    const int chosen = WeightedSelectionIndex(bonus->Weight, std::identity());
    if (chosen >= 0) drawn.push_back({bonus->Item[chosen], bonus->Count[chosen]});
  }
  played.gift.Add(drawn, {played.end, "UI_win_streak_late_gift"});
  run.prizesInGift += int(drawn.size());
  run.winLevelRewardMax = std::max(int(run.winLevelRewardMax), wins);
}

bool Streak::NeedWarning() const { return played_ && GetWinLevelContinuousAmount() > 0; }

bool Streak::CheckAutoPop() const {
  if (!IsActivityOpened()) return false;
  return CanGetReward() || DayOf(FromSaved(Run()->lastAutoOpenTime)) != DayOf(ServerNow());
}

void Streak::NoteVisit() {
  if (IsActivityOpened()) Run()->lastAutoOpenTime = ToSaved(ServerNow());
}

void Streak::ReportAutoPop() {
  if (!IsActivityOpened()) return;
  BiEventBellcrest::OpsEvent report;
  report.EventId = ActivityId;
  report.EventType = BiEventBellcrest::OpsEventType::WinStreak;
  report.EventAction = BiEventBellcrest::OpsEventAction::PopEventPromotion;
  report.IsAuto = true;
  HotelBI::SendEvent(report);
}

std::string Streak::Debug_SetWinTimes(int wins) {
  StorageActivityWinStreak* run = Run();
  if (!run) return "there is no win streak";
  run->winLevelContinuousAmount = run->winLevelRewardMax = wins;
  return Format("wins: {0}, longest with a gift: {0}", wins);
}

}  // namespace larkmoor
