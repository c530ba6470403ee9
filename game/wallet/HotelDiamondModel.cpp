#include "game/wallet/HotelDiamondModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"

namespace larkmoor {

int HotelDiamondModel::DiamondNumber() const { return HotelSave().diamondData.GetValue(); }
void HotelDiamondModel::SetDiamondNumber(int count) { HotelSave().diamondData.SetValue(count); }

BalanceAnswer HotelDiamondModel::AddDiamond(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayAdd(count);
  if (answer) Change(count, reason, announce);
  return answer;
}

BalanceAnswer HotelDiamondModel::CostDiamond(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayCost(count, DiamondNumber());
  if (answer) {
    Change(-count, reason, announce);
    EventDispatcher::DispatchEvent(Events::CostDiamond, count);
  }
  return answer;
}

void HotelDiamondModel::Change(int change, const ItemChangeReasonArgs& reason, Announce announce) {
  SetDiamondNumber(Changed(DiamondNumber(), change));
  LarkmoorBiManager::SendItemChangeEvent("Diamond", change, DiamondNumber(), reason);
  if (announce == Announce::Now) {
    EventDispatcher::DispatchEvent(Events::CHANGE_DIAMOND, DiamondNumber(), change);
  }
}

BalanceAnswer HotelDiamondModel::ChanageDiamond(int change) {
  using BiEventLarkmoor::ItemChangeReason;
  return change < 0 ? CostDiamond(-change, ItemChangeReason::Debug) : AddDiamond(change, ItemChangeReason::Debug);
}

FILL_HOOK(ReportFacts::Diamond, [] { return HotelDiamondModel::Instance().DiamondNumber(); });

}  // namespace larkmoor
