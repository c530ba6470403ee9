// What is offered to a player who has run out of something.
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

void OfferRefill() { UIManager::Instance().OpenWindow("Merge/MergeLackEnergy"); }

// The pack comes first, until it has been bought that day.
void OfferEnergy() {
  if (!Offers::MayOpenByItself() || StoreModel::GetTodayBuyCount(Offers::EnergyPackId) > 0) return OfferRefill();
  UIManager::Instance().OpenWindow("Merge/MergePurchaseEnergyPack", {Callback<>([] { OfferRefill(); })});
  HotelSave().watchRV.popEnergyPackTime = ServerNow();
}

bool OfferItem(int itemId) {
  return bool(UIManager::Instance().OpenWindow("VexloUI/PurchaseItem/PurchaseItem", {itemId}));
}

}  // namespace

FILL_HOOK(WalletHooks::OfferEnergy, OfferEnergy);
FILL_HOOK(WalletHooks::OfferItem, OfferItem);

}  // namespace larkmoor
