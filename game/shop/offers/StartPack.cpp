#include "game/shop/offers/StartPack.h"

#include "game/config/ItemTables.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor {

bool StartPack::GetOpenStatus() {
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::StartPackUnlockLevel)) return false;
  const HotelBundleConfig* bundle = Offers::SoundBundle(ShopId);
  if (!bundle) return false;
  if (StorageStartPack& save = HotelSave().startPack; save.firstShowTime == 0) {
    save.firstShowTime = uint64_t(Offers::Now());
    LarkmoorBiManager::SendGameEvent(GameEventStartPackActive);
  }
  return StoreModel::GetTodayBuyCount(ShopId) < bundle->LifeNum && SecondsLeft() > 0;
}

int64_t StartPack::SecondsLeft() {
  const HotelBundleConfig* bundle = HotelBundleModel::GetBundleByShopID(ShopId);
  const int64_t passed = Offers::Now() - int64_t(HotelSave().startPack.firstShowTime);
  const int64_t whole = bundle ? bundle->ValidTime * Offers::Hour : 0;
  return std::clamp<int64_t>(whole - passed, 0, whole);
}

}  // namespace larkmoor
