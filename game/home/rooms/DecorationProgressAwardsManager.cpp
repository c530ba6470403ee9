#include "game/home/rooms/DecorationProgressAwardsManager.h"

#include <algorithm>

#include "game/config/GameConfigManager.h"
#include "game/core/GameEventDispatcher.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageGallery.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

int DecorationProgressAwardsManager::GetRoomDecoProgress() const { return HomeSave().unlockNodeCount; }

std::vector<const DecoReward*> DecorationProgressAwardsManager::GetRewards(int roomId) const {
  std::vector<const DecoReward*> rewards;
  for (const DecoReward& reward : GameConfigManager::Instance().DecoRewardList) {
    if (reward.Room_id == roomId) rewards.push_back(&reward);
  }
  std::sort(rewards.begin(), rewards.end(),
            [](auto* a, auto* b) { return std::pair(a->Progress, a->Id) < std::pair(b->Progress, b->Id); });
  return rewards;
}

bool DecorationProgressAwardsManager::IsGetRewards(int roomId, int index) const {
  const StorageMergeDecoRewards* claims = HotelSave().decoRewards.Find(roomId);
  return claims && claims->isGet.Has(index);
}

bool DecorationProgressAwardsManager::IsCanGetAwards(int roomId, int index) const {
  const auto rewards = GetRewards(roomId);
  const Room* room = RoomManager::Instance().GetRoom(roomId);
  return room && size_t(index) < rewards.size() && !IsGetRewards(roomId, index) &&
         room->DecoNodeCount() >= rewards[size_t(index)]->Progress;
}

bool DecorationProgressAwardsManager::IsGiftWaiting(int roomId) const {
  for (int index = int(GetRewards(roomId).size()) - 1; index >= 0; --index) {
    if (IsCanGetAwards(roomId, index)) return true;
  }
  return false;
}

bool DecorationProgressAwardsManager::IsCanShowRedPoint() const {
  return std::ranges::any_of(DataVisiter::Instance().GetRooms(),
                             [this](const TableRoom& room) { return IsGiftWaiting(room.id); });
}

std::vector<ItemData> DecorationProgressAwardsManager::Claim(int roomId, int index) {
  if (!IsCanGetAwards(roomId, index)) return {};
  StorageMergeDecoRewards& claims = HotelSave().decoRewards.GetOrAdd(roomId);
  claims.roomId = roomId;
  claims.isGet.Add(index);
  const DecoReward& reward = *GetRewards(roomId)[size_t(index)];
  auto granted = Rewards::Grant(ItemData::Zip(reward.Reward, reward.Reward_amount),
                                {BiEventLarkmoor::ItemChangeReason::RoomBuyFurniture});
  GameEventDispatcher::Instance().Dispatch(DO_REFRESH_DECOAWARDS);
  return granted;
}

}  // namespace larkmoor
