/*
 * Turns game events into running totals in the save, which decide when portraits are earned.
 * StartListenBehaviour ties its listeners to one scene object, ear_, and StopListenBehaviour ends
 * them by destroying it. The handlers go through AddBehaviourCnt, which is static and writes to
 * the save whether or not anything listens.
 */
#include "game/social/profile/UserBehaviourModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/AdEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageGameProfile.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

using enum UserBehaviourType;

auto& Counters() { return HotelSave().gameProfileData.behaviourData.behaviourMap; }

// A lost level adds one failure. A won one adds the likes and smiles collected in it, or nothing
// if there is no level collection; the win itself is counted through HOTEL_LEVEL_PASS.
void CountLevelEnd(bool won) {
  if (!won) return UserBehaviourModel::AddBehaviourCnt(FailLevelCnt, 1);
  const auto& earned = ClientMgr::Instance().LevelCollection;
  if (!earned) return;
  UserBehaviourModel::AddBehaviourCnt(GetLikeCnt, earned->GetCurrent(eConditionType::Like));
  UserBehaviourModel::AddBehaviourCnt(GetSmileCnt, earned->GetCurrent(eConditionType::Satisfaction));
}

}  // namespace

void UserBehaviourModel::StartListenBehaviour() {
  if (ear_) return;
  // Placed under the persistent object, so that counting isn't bound to a single scene.
  ear_ = SceneObject::Create("UserBehaviourModel", &World::Current().Persistent());
  const auto on = [this](auto event, auto count) {
    EventDispatcher::Instance().AddEventListener(event, ear_.Get(), count);
  };
  on(Events::HOTEL_LEVEL_PASS, [] { AddBehaviourCnt(FinishLevelCnt, 1); });
  on(Events::HotelLevelEnd, [](bool won) { CountLevelEnd(won); });
  on(Events::CostCoin, [](int count) { AddBehaviourCnt(UseCoinCnt, count); });
  on(Events::CostDiamond, [](int count) { AddBehaviourCnt(UseDiamondCnt, count); });
  on(Events::AddStar, [](int count) { AddBehaviourCnt(GetStarCnt, count); });
  // The first argument is ignored: uses of all boosts go into one total.
  on(Events::UseBoost, [](int, int count) { AddBehaviourCnt(UseBoostCnt, count); });
  on(Events::UseGameBoost, [](int, int count) { AddBehaviourCnt(UseGameBoostCnt, count); });
  on(Events::WatchRewardVideo, [] { AddBehaviourCnt(WatchAdCnt, 1); });
  // Shares its counter with the reward videos, so both kinds of ad add up.
  on(Events::WatchIntervalAd, [] { AddBehaviourCnt(WatchAdCnt, 1); });
}

void UserBehaviourModel::StopListenBehaviour() {
  if (ear_) ear_->Destroy();
}

// The enumerator's number is the key in the save. Reordering UserBehaviourType would attach old
// totals to other behaviours, so new ones belong at the end.
void UserBehaviourModel::AddBehaviourCnt(UserBehaviourType type, int addCnt) {
  Counters().Set(int(type), GetBehaciourCnt(type) + addCnt);
}

int UserBehaviourModel::GetBehaciourCnt(UserBehaviourType type) { return Counters().Get(int(type)); }

}  // namespace larkmoor
