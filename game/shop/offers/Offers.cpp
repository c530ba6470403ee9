#include "game/shop/offers/Offers.h"

#include <set>

#include "game/config/RavadIvodConfigManager.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

const HotelBundleConfig* HotelBundleModel::GetBundleByShopID(int shopId) {
  return RavadIvodConfigManager::Instance().BundleList.Find(&HotelBundleConfig::ShopItemId, shopId);
}

bool Offers::MayOpenByItself() { return BIDataCollectManager::Instance().GetTotalLife() >= QuietSeconds; }

bool Offers::HasRoom() {
  size_t on = BuildBundleManager::Instance().GetInDurationBundles().size();
  on += StartPack::GetOpenStatus();
  on += SpecialPackModel::GetCurrentSpecialPack() != nullptr;
  on += size_t(std::ranges::count_if(HotelSpecialOfferModel::Instance().All(), &HotelSpecialOffer::IsWorking));
  return on < MostAtOnce;
}

bool Offers::IsSound(int shopId, const std::vector<ItemData>& goods) {
  if (StoreModel::GetShopConfigById(shopId) && !goods.empty() && StoreModel::AreKnownGoods(goods)) return true;
  static std::set<int> told;  // the HUD asks every second
  if (told.insert(shopId).second) Log::Warning("the offer " + std::to_string(shopId) + " lacks its row or its goods");
  return false;
}

const HotelBundleConfig* Offers::SoundBundle(int shopId) {
  const HotelBundleConfig* bundle = HotelBundleModel::GetBundleByShopID(shopId);
  std::vector<ItemData> goods;
  if (bundle) goods = ItemData::Zip(bundle->BundleItemList, bundle->BundleItemCountList);
  return IsSound(shopId, goods) ? bundle : nullptr;
}

Ref<UIWindow> Offers::Open(const Door& door, const char* source, const OpenArgs& args) {
  *door.source = source;
  const auto window = UIManager::Instance().OpenWindow(door.path, args);
  if (window) window->EnterAnimation({});
  return window;
}

}  // namespace larkmoor
