#include "game/wallet/MagicWandModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"

namespace larkmoor {

int MagicWandModel::MagicWandNumber() const { return HotelSave().magicWandData.GetValue(); }
void MagicWandModel::SetMagicWandNumber(int count) { HotelSave().magicWandData.SetValue(count); }

BalanceAnswer MagicWandModel::AddMagicWand(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayAdd(count);
  if (answer) {
    increased_ |= announce == Announce::Now;
    Change(count, reason, announce);
  }
  return answer;
}

BalanceAnswer MagicWandModel::CostMagicWand(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayCost(count, MagicWandNumber());
  if (answer) Change(-count, reason, announce);
  return answer;
}

void MagicWandModel::Change(int change, const ItemChangeReasonArgs& reason, Announce announce) {
  SetMagicWandNumber(Changed(MagicWandNumber(), change));
  LarkmoorBiManager::SendItemChangeEvent("MagicWand", change, MagicWandNumber(), reason);
  if (announce == Announce::Now)
    EventDispatcher::DispatchEvent(Events::MAGICWAND_CHANGED, MagicWandChangedEvent{MagicWandNumber(), change});
}

}  // namespace larkmoor
