#include "game/rewards/RewardSendCenter.h"

#include <algorithm>

#include "game/core/TextParse.h"
#include "game/flow/WorldCheckModel.h"
#include "game/rewards/OwedPrize.h"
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

RewardOrigin ReportClaim(const StorageRewardSendCenter& owed) {
  const auto& values = owed.biReasonParams;
  RewardOrigin origin{{ItemChangeReason::RewardCenter}};
  for (size_t i = 0; i < values.Count(); ++i) origin.reason.extras["data" + std::to_string(i + 1)] = values[i];
  for (const auto& report : Reports) {
    if (report.eventType != std::string(owed.eventType)) continue;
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

int64_t DueTime(const StorageRewardSendCenter& owed) {
  return owed.sendTime->empty() ? *owed.dueTime : CommonUtils::Parse<int64_t>(*owed.sendTime);
}

auto& Book() { return HotelSave().rewardSendCenter; }

// Those that are of use after the event.
std::vector<OwedPrize> LatePrizesOf(const std::string& id) {
  std::vector<OwedPrize> prizes = OwedPrize::AllOf(id);
  std::erase_if(prizes, [](const OwedPrize& prize) { return prize.ItemsIfLate().empty(); });
  return prizes;
}

void Add(Rewards::Items& all, const Rewards::Items& more) {
  for (const ItemData& item : more) {
    const auto known = std::ranges::find(all, item.id, &ItemData::id);
    known == all.end() ? all.push_back(item) : void(known->count += item.count);
  }
}

Routine Check() {
  if (!RewardSendCenter::Instance().PickDue()) co_return;
  co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("Merge/MergePouUp", UIWindowType::Normal));
}

bool IsOf(const std::string& run, const std::string& id) { return id == run || id.starts_with(run + "-"); }

}  // namespace

REGISTER(HomeCheck, "RewardSendCenter.Model.Check", Check);

bool RewardSendCenter::PickDue() {
  picked_.clear();
  for (const auto [id, owed] : std::as_const(Book())) {
    if (APIManager::Instance().GetServerTime() < DueTime(owed) || LatePrizesOf(id).empty()) continue;
    picked_ = id;
    return true;
  }
  return false;
}

const StorageRewardSendCenter* RewardSendCenter::GetRewardSendCenterData() const { return Book().Find(picked_); }

bool RewardSendCenter::Pay(const std::string& id, Callback<> then) {
  const StorageRewardSendCenter* owed = Book().Find(id);
  const std::vector<OwedPrize> prizes = LatePrizesOf(id);
  if (prizes.empty()) return false;
  const RewardOrigin origin = ReportClaim(*owed);
  const auto chest = ChestType(int(owed->boxType));
  Rewards::Items granted;
  for (const OwedPrize& prize : prizes) {
    const Rewards::Items items = prize.ItemsIfLate();
    prize.Take();
    Add(granted, Rewards::Grant(items, origin));
  }
  Rewards::ShowChest(granted, chest, std::move(then));
  return true;
}

void RewardSendCenter::Postpone(const std::string& run, const std::vector<std::pair<int64_t, int64_t>>& ends) {
  constexpr int64_t Minute = 60'000;
  for (const auto [id, owed] : Book()) {
    const int64_t due = DueTime(owed);
    for (const auto& [end, newEnd] : ends) {
      if (!IsOf(run, id) || due < end || due >= end + Minute) continue;
      owed.dueTime = newEnd + due - end;
      owed.sendTime = "";
    }
  }
}

void RewardSendCenter::Forget(const std::string& run) {
  for (const auto [id, owed] : Book()) {
    if (IsOf(run, id) && LatePrizesOf(id).empty()) Book().Remove(id);
  }
}

}  // namespace larkmoor
