#include "game/hotel/StarModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/NumberAnimationEvent.h"
#include "game/hotel/BalanceRules.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

int StarModel::StarNumber() const { return HotelSave().starData.GetValue(); }
void StarModel::SetStarNumber(int count) { HotelSave().starData.SetValue(count); }

BalanceAnswer StarModel::AddStar(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayAdd(count);
  if (answer) {
    Change(count, reason, announce);
    CommonEvent<int>::DispatchEvent(Events::AddStar, count);
  }
  return answer;
}

BalanceAnswer StarModel::CostStar(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayCost(count, StarNumber());
  if (answer) Change(-count, reason, announce);
  return answer;
}

void StarModel::Change(int change, const ItemChangeReasonArgs& reason, Announce announce) {
  SetStarNumber(Changed(StarNumber(), change));
  LarkmoorBiManager::SendItemChangeEvent("Star", change, StarNumber(), reason);
  if (announce == Announce::Now) EventDispatcher::DispatchEvent(StarChangedEvent(StarNumber(), change));
}

}  // namespace larkmoor
