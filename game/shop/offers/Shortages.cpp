// What is offered to a player who has run out of something.
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/WindowClass.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

void OfferEnergy() {
  constexpr int EnergyPack = 911;
  constexpr char PackWindow[] = "Merge/MergePurchaseEnergyPack";
  if (StoreModel::Instance().GetTodayBuyCount(EnergyPack) > 0 || !WindowClass::Find(PackWindow)) {
    UIManager::Instance().OpenWindow("Merge/MergeLackEnergy", UIWindowType::PopupTip);
  } else {
    UIManager::Instance().OpenWindow(PackWindow, UIWindowType::PopupTip);
    HotelSave().watchRV.popEnergyPackTime = uint64_t(APIManager::Instance().GetServerTime() / 1000);
  }
}

bool OfferItem(int itemId) {
  return bool(UIManager::Instance().OpenWindow("VexloUI/PurchaseItem/PurchaseItem", {itemId}));
}

}  // namespace

FILL_HOOK(WalletHooks::OfferEnergy, OfferEnergy);
FILL_HOOK(WalletHooks::OfferItem, OfferItem);

}  // namespace larkmoor
