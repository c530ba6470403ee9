#include "game/shop/offers/StartPack.h"

#include "game/config/ItemTables.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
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
    save.firstShowTime = ServerNow();
    LarkmoorBiManager::SendGameEvent(GameEventStartPackActive);
  }
  return StoreModel::GetTodayBuyCount(ShopId) < bundle->LifeNum && SecondsLeft() > 0;
}

int64_t StartPack::SecondsLeft() {
  const HotelBundleConfig* bundle = HotelBundleModel::GetBundleByShopID(ShopId);
  const seconds whole = std::chrono::hours(bundle ? bundle->ValidTime : 0);
  const auto left = HotelSave().startPack.firstShowTime.When() + whole - ServerNow();
  return std::clamp(std::chrono::ceil<seconds>(left), seconds(0), whole).count();
}

}  // namespace larkmoor
