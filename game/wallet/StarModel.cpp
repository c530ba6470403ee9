#include "game/wallet/StarModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"

namespace larkmoor {

int StarModel::StarNumber() const { return HotelSave().starData.GetValue(); }
void StarModel::SetStarNumber(int count) { HotelSave().starData.SetValue(count); }

BalanceAnswer StarModel::AddStar(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayAdd(count);
  if (answer) {
    Change(count, reason, announce);
    EventDispatcher::DispatchEvent(Events::AddStar, count);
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
  if (announce == Announce::Now)
    EventDispatcher::DispatchEvent(Events::STAR_CHANGED, StarChangedEvent{StarNumber(), change});
}

}  // namespace larkmoor
