/*
 * Runs the timed rewards from one saved value for each map, beginTime: 0 means not begun,
 * otherwise the reward is ready idleDuration seconds after it. The model builds new reward objects
 * from the open maps for each pass, and these write straight to the save. Init begins those
 * already earned, a won level makes later ones ready at once, GetReward starts the next round, and
 * a tick each second keeps the red point in step.
 */
#include "game/hotel/map/HotelMapTimeRewardModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TickManager.h"
#include "game/core/events/HotelEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/RedPointCenter.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

bool HotelMapTimeReward::IsEarned() const {
  return saved_->unlock && HotelUtils::IsArrivedLevel(map_->idleUnlockLevel);
}
bool HotelMapTimeReward::WaitsToBegin() const { return saved_->beginTime == 0 && IsEarned(); }
bool HotelMapTimeReward::IsLock() const { return saved_->beginTime == 0 || !IsEarned(); }

int64_t HotelMapTimeReward::TimeRemaining() const {
  const Moment end = saved_->beginTime.When() + seconds(map_->idleDuration);
  // Capped for a clock that was set back: with a duration of 7200 and a begin 600 seconds ahead of
  // now, 7800 becomes 7200. IsTimeOn takes exactly 0 as ready.
  return std::min<int64_t>(SecondsUntil(end, ServerNow()), map_->idleDuration);
}

ItemData HotelMapTimeReward::Reward() const { return {map_->idleItem, map_->idleItemNum}; }
void HotelMapTimeReward::Begin() { saved_->beginTime = ServerNow(); }
void HotelMapTimeReward::MakeReady() { saved_->beginTime = ServerNow() - seconds(map_->idleDuration); }

void HotelMapTimeRewardModel::Init() {
  // Begun before the listener is added, so rewards earned earlier wait their full time;
  // OnLevelPass would make them ready at once.
  for (HotelMapTimeReward& reward : All()) {
    if (reward.WaitsToBegin()) reward.Begin();
  }
  EventDispatcher::Instance().AddEventListener(Events::HOTEL_LEVEL_PASS, this, &HotelMapTimeRewardModel::OnLevelPass);
  TickManager::Instance().AddSecond({this, [this](float) { Tick(); }});
  Tick();
}

std::optional<HotelMapTimeReward> HotelMapTimeRewardModel::GetMapTimeRewardByMapID(int mapId) const {
  const HotelWorldMapConfig* map = HotelConfigManager::Instance().GetMapConfig(mapId);
  const auto saved = HotelMapModel::Instance().FindStorageByMapID(mapId);
  // With a duration of 0 or less a reward would be ready again right after each Begin, so it
  // counts as none.
  if (!map || !saved || !map->idleItem || map->idleDuration <= 0) return {};
  return HotelMapTimeReward(*map, *saved);
}

std::vector<HotelMapTimeReward> HotelMapTimeRewardModel::All() const {
  std::vector<HotelMapTimeReward> rewards;
  for (const auto& saved : HotelMapModel::Instance().GetAllUnlockMap()) {
    if (const auto reward = GetMapTimeRewardByMapID(saved->mapId)) rewards.push_back(*reward);
  }
  return rewards;
}

// Coins are those of the hotel's world, wherever the player lives.
Rewards::Items HotelMapTimeRewardModel::GetReward(int mapId) {
  auto reward = GetMapTimeRewardByMapID(mapId);
  if (!reward || !reward->IsTimeOn()) return {};
  // Restarted before the gift is handed over, so a second call finds nothing ready; Tick then puts
  // the red point out unless another map waits.
  reward->Begin();
  Tick();
  const ItemData gift = reward->Reward();
  if (UserData::LocalId(gift.id) == gift.id)
    return Rewards::Grant({gift}, {BiEventBellcrest::ItemChangeReason::MapPorduce});
  HotelItemModel::Instance().AddItem(gift.id, gift.count, BiEventBellcrest::ItemChangeReason::MapPorduce);
  return {gift};
}

void HotelMapTimeRewardModel::Tick() {
  bool ready = false;
  for (const HotelMapTimeReward& reward : All()) ready |= reward.IsTimeOn();
  RedPointCenter& points = RedPointCenter::Instance();
  // Written only when the value changes, not every second.
  if (points.Get("mapreward") != int(ready)) points.Set("mapreward", ready);
}

void HotelMapTimeRewardModel::OnLevelPass() {
  for (HotelMapTimeReward& reward : All()) {
    // True only while beginTime is 0, so a reward gets this head start once and later rounds take
    // their full time.
    if (!reward.WaitsToBegin()) continue;
    reward.MakeReady();
    EventDispatcher::DispatchEvent(Events::HOTEL_MAPTIMEREWARD_UNLOCK, reward.map_->MapId);
  }
}

void HotelMapTimeRewardModel::DebugClearCD() {
  for (HotelMapTimeReward& reward : All()) {
    if (reward.IsEarned()) reward.MakeReady();
  }
  Tick();
}

REGISTER(DebugCfg, DebugTab::Hotel, "重置挂机奖励", "ready map rewards", "", [](DebugCall& call) {
  const auto rewards = ClientMgr::Instance().MapTimeRewardModel;
  if (!rewards) call.Refuse("no hotel has been entered");
  rewards->DebugClearCD();
  call.CloseMenu();
});

}  // namespace larkmoor
