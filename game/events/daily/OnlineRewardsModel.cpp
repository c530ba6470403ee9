#include "game/events/daily/OnlineRewardsModel.h"

#include <algorithm>
#include <numeric>

#include "game/config/DailyTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/RewardEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

constexpr int64_t Second = 1000, Minute = 60 * Second;
constexpr int RemindersPerDay = 2;

int64_t Now() { return ToSaved(ServerNow()); }
StorageOnlineRewards& Data() { return HotelSave().onlineRewards; }

// The day of the present parcels. By the save, not by the clock: one that is set back brings no earlier day's again.
int ParcelsDay() { return LocalDays::Of(Data().lastOnlineRewardTime.When()); }
int PlayedDay() { return ParcelsDay() - LocalDays::Of(Data().firstLoginTime.When()) + 1; }

std::vector<const OnlineReward*> ParcelsOf(int playedDay) {
  const auto& table = OnlineRewardConfigManager::Instance().RewardsList;
  auto rows = table.FindAll(&OnlineReward::PlayedDay, playedDay);
  if (rows.empty()) rows = table.FindAll(&OnlineReward::PlayedDay, OnlineReward::AnyDay);
  std::ranges::sort(rows, {}, &OnlineReward::Id);
  return rows;
}

std::vector<const OnlineReward*> Today() { return ParcelsOf(PlayedDay()); }

Rewards::Items Draw(const OnlineReward& parcel) {
  std::vector<int> ids = parcel.RewardItem, weights = parcel.Power;
  weights.resize(ids.size());
  Rewards::Items items;
  while (!ids.empty() && (!parcel.IsRandom || std::ssize(items) < parcel.RewardNum)) {
    const int total = parcel.IsRandom ? std::accumulate(weights.begin(), weights.end(), 0) : 0;
    int64_t left = total > 0 ? GameRandom().Int(0, total) : 0;
    int drawn = 0;
    while (drawn + 1 < std::ssize(ids) && left > weights[drawn]) left -= weights[drawn++];
    items.push_back({ids[drawn], 1});
    ids.erase(ids.begin() + drawn);
    weights.erase(weights.begin() + drawn);
  }
  return items;
}

}  // namespace

void OnlineRewardsModel::UpdateTime() {
  if (Data().firstLoginTime == 0) Data().firstLoginTime = ServerNow();
  if (LocalDays::Of(ServerNow()) <= ParcelsDay()) return;
  Data().lastOnlineRewardID = 0;
  Data().lastOnlineRewardTime = ServerNow();
  Data().notifyCount = 0;
}

bool OnlineRewardsModel::IsUnlock() const {
  return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::OnlineRewardsUnlockLevel);
}

size_t OnlineRewardsModel::OpenedToday() const {
  return std::ranges::count_if(Today(), [](const OnlineReward* row) { return row->Id <= Data().lastOnlineRewardID; });
}

const OnlineReward* OnlineRewardsModel::GetCurrentRewards() const {
  const auto parcels = Today();
  return OpenedToday() < parcels.size() ? parcels[OpenedToday()] : nullptr;
}

bool OnlineRewardsModel::HaveRewards() const { return IsUnlock() && GetCurrentRewards() && SecondsLeft() == 0; }

int64_t OnlineRewardsModel::GetCurrentCdTime() const {
  const OnlineReward* parcel = GetCurrentRewards();
  return parcel ? int64_t(Data().lastOnlineRewardTime) + parcel->CdTime * Minute
                : ToSaved(LocalDays::At(ParcelsDay() + 1));
}

int64_t OnlineRewardsModel::SecondsLeft() const {
  return std::max<int64_t>(GetCurrentCdTime() - Now() + Second - 1, 0) / Second;
}

std::string OnlineRewardsModel::GetProgressText() const {
  return Format("{0}/{1}", IsAllRewardsComplete() ? 1 : OpenedToday() + 1, Today().size());
}

std::vector<int> OnlineRewardsModel::GetRawRewardIDList() const {
  if (const OnlineReward* parcel = GetCurrentRewards()) return parcel->RewardItem;
  const auto tomorrow = ParcelsOf(PlayedDay() + 1);
  return tomorrow.empty() ? std::vector<int>() : tomorrow[0]->RewardItem;
}

Rewards::Items OnlineRewardsModel::CompleteCurrentReward() {
  if (!HaveRewards()) return {};
  const OnlineReward& parcel = *GetCurrentRewards();
  Data().lastOnlineRewardID = parcel.Id;
  UpdateTime();  // it may be yesterday's
  Data().lastOnlineRewardTime = ServerNow();
  LarkmoorBiManager::SendGameEvent(GameEventOnlineRewardGet, {{"parm", parcel.Id}});
  EventDispatcher::DispatchEvent(Events::CLAIM_ONLINE_REWARD);
  return Rewards::Grant(Draw(parcel), {BiEventLarkmoor::ItemChangeReason::Debug});
}

bool OnlineRewardsModel::AddNotify() {
  if (Data().notifyCount >= RemindersPerDay) return false;
  ++Data().notifyCount;
  return true;
}

REGISTER(DebugCfg, DebugTab::OnlineRewards, "重置", "reset parcels", "", [](DebugCall& call) {
  Data().Clear();
  OnlineRewardsModel::Instance().UpdateTime();
  call.CloseMenu();
});

namespace {

void Deliver() { Data().lastOnlineRewardTime -= OnlineRewardsModel::Instance().SecondsLeft() * Second; }

void BeginNextDay() {
  for (auto* moment : {&Data().firstLoginTime, &Data().lastOnlineRewardTime}) *moment = moment->When() - days(1);
  OnlineRewardsModel::Instance().UpdateTime();
}

// Opens all parcels of two days.
std::string OpenAll() {
  OnlineRewardsModel& parcels = OnlineRewardsModel::Instance();
  std::string opened;
  for (int day = 0; day < 2; ++day) {
    if (day > 0) BeginNextDay();
    while (const OnlineReward* parcel = parcels.GetCurrentRewards()) {
      Deliver();
      opened += Format("day {0}, parcel {1}:", PlayedDay(), parcel->Id);
      for (const ItemData& item : parcels.CompleteCurrentReward()) opened += Format(" {0} x{1}", item.id, item.count);
      opened += "\n";
    }
  }
  return opened;
}

}  // namespace

REGISTER(DebugCfg, DebugTab::OnlineRewards, "下一个领奖时间", "deliver parcel", "", [](DebugCall& call) {
  Deliver();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::OnlineRewards, "跨天", "next parcel day", "", [](DebugCall& call) {
  BeginNextDay();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::OnlineRewards, "单元测试", "open two days of parcels", "", [](DebugCall& call) {
  if (!OnlineRewardsModel::Instance().IsUnlock()) call.Refuse("there are no parcels yet");
  call.Show(OpenAll());
});

}  // namespace larkmoor
