#include "game/rewards/RewardSendCenter.h"

#include "game/core/TextParse.h"
#include "game/flow/WorldCheckModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

// How the end of each kind of event is reported. `extras` names which of the reward's values go with it.
const struct {
  std::string_view eventType;
  ItemChangeReason reason;
  MergeEventType mergeEvent;
  GameEventType end;
  std::vector<std::pair<const char*, size_t>> extras;
} Reports[] = {
    {"OPS_EVENT_TYPE_MERGE_PLUMBING",
     ItemChangeReason::Plumbing,
     MergeItemChangePlumbing,
     GameEventPlumbingEnd,
     {{"ActivityId", 0}, {"Level", 3}}},
    {"OPS_EVENT_TYPE_RANK_LIST",
     ItemChangeReason::Ranklist,
     MergeItemChangeRankList,
     GameEventRankLiskEnd,
     {{"ActivityId", 0}, {"Rank", 2}, {"Stage", 3}}},
    {"OPS_EVENT_TYPE_MARCHCOOKING2022",
     ItemChangeReason::CookingRace,
     MergeItemChangeCookingRace,
     GameEventCookingRaceEnd,
     {{"ActivityId", 0}, {"Rank", 2}}},
    {"OPS_EVENT_TYPE_SYNTHESISTASK",
     ItemChangeReason::Synthesistask,
     MergeItemChangeSynthesis,
     GameEventSynthesisStepFinish,
     {{"ID", 0}}},
};

RewardOrigin ReportClaim(const StorageRewardSendCenter& reward) {
  const auto& values = reward.biReasonParams;
  RewardOrigin origin{HotelBI::ParseItemChangeReason(std::string(reward.biReason))};
  for (size_t i = 0; i < values.Count(); ++i) origin.reason.extras["data" + std::to_string(i + 1)] = values[i];
  for (const auto& report : Reports) {
    if (report.eventType != std::string(reward.eventType)) continue;
    origin.reason.reason = report.reason;
    origin.reason.name = NameOf(report.reason);
    origin.mergeEvent = MergeEventArgs{.type = report.mergeEvent};
    if (values.Count() <= report.extras.back().second) break;
    ReportExtras extras;
    for (const auto& [name, index] : report.extras) extras[name] = values[index];
    LarkmoorBiManager::SendGameEvent(report.end, extras);
  }
  return origin;
}

Rewards::Items ItemsOf(const StorageList<int32_t>& ids, const StorageList<int32_t>& counts) {
  Rewards::Items items;
  for (size_t i = 0; i < std::min(ids.Count(), counts.Count()); ++i) items.push_back({ids[i], counts[i]});
  return items;
}

Routine Check() {
  if (!RewardSendCenter::Instance().PickDue()) co_return;
  co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("Merge/MergePouUp", UIWindowType::Normal));
}

}  // namespace

REGISTER(HomeCheck, "RewardSendCenter.Model.Check", Check);

void RewardSendCenter::Resigter(std::unique_ptr<StorageRewardSendCenter> reward) {
  const std::string eventId = reward->eventId;
  Logout(eventId);
  HotelSave().rewardSendCenter.Set(eventId, std::move(reward));
}

void RewardSendCenter::Logout(const std::string& eventId) { HotelSave().rewardSendCenter.Remove(eventId); }

bool RewardSendCenter::Owes(const std::string& eventId) const { return HotelSave().rewardSendCenter.Has(eventId); }

bool RewardSendCenter::PickDue() {
  for (const auto [eventId, reward] : HotelSave().rewardSendCenter) {
    if (APIManager::Instance().GetServerTime() < CommonUtils::Parse<int64_t>(std::string(reward.sendTime))) continue;
    picked_ = eventId;
    return true;
  }
  picked_.clear();
  return false;
}

const StorageRewardSendCenter* RewardSendCenter::GetRewardSendCenterData() const {
  return HotelSave().rewardSendCenter.Find(picked_);
}

bool RewardSendCenter::Pay(const std::string& eventId, Callback<> then) {
  const auto reward = HotelSave().rewardSendCenter.Take(eventId);
  if (!reward) return false;
  Rewards::GiveInChest(Rewards::WithShowroomPrize(ItemsOf(reward->rewardIds, reward->rewardCounts),
                                                  ItemsOf(reward->exhibitionRewardIds, reward->exhibitionRewardCounts)),
                       ReportClaim(*reward), ChestType(int(reward->boxType)), std::move(then));
  return true;
}

}  // namespace larkmoor
