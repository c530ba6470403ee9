#include "game/events/frame/OwedPrize.h"

#include <map>

#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

namespace larkmoor {

void OwedPrize::Add(const Rewards::Items& items, int64_t due, const std::string& textKey) const {
  std::map<int, int> all;
  for (const auto& some : {Take(), items}) {
    for (const auto [item, count] : some) all[item] += count;
  }
  auto owed = std::make_unique<StorageRewardSendCenter>();
  for (const auto [item, count] : all) {
    owed->rewardIds.Add(item);
    owed->rewardCounts.Add(count);
  }
  owed->eventId = id;
  owed->eventType = eventType;
  owed->biReason = "ITEM_CHANGE_REASON_REWARD_CENTER";
  owed->content = textKey;
  owed->boxType = int(ChestType::Purple);
  owed->sendTime = std::to_string(due);
  RewardSendCenter::Instance().Resigter(std::move(owed));
}

Rewards::Items OwedPrize::Items() const {
  Rewards::Items items;
  const StorageRewardSendCenter* owed = HotelSave().rewardSendCenter.Find(id);
  for (size_t i = 0; owed && i < owed->rewardIds.Count(); ++i)
    items.push_back({owed->rewardIds[i], owed->rewardCounts[i]});
  return items;
}

Rewards::Items OwedPrize::Take() const {
  auto items = Items();
  RewardSendCenter::Instance().Logout(id);
  return items;
}

}  // namespace larkmoor
