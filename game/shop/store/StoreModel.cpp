#include "game/shop/store/StoreModel.h"

#include "game/ads/AdLogicManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/remote/PiggyBankABTestModel.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LiveEvents.h"
#include "game/rewards/RewardHooks.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/PurchaseService.h"
#include "game/ui/ItemText.h"

namespace larkmoor {

FILL_HOOK(RewardHooks::HasDiscount, [] { return bool(StoreModel::Instance().GetDiscountOne()); });
FILL_HOOK(CommonUtils::ServicePrice, [](int shopId) {
  const Product* product = StoreModel::Instance().GetProductInfo(shopId);
  return product ? product->localizedPrice : std::string();
});

void StoreModel::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::OnActivityStateChanged, this, &StoreModel::OnLiveEvent);
}

void StoreModel::InitIAP() {
  std::vector<Product> products;
  for (const HotelShopConfig& row : RavadIvodConfigManager::Instance().ShopList) {
    if (!row.Product_Id.empty()) products.push_back({row.Product_Id, row.Name, row.Image, Format("${0}", row.Price)});
  }
  PurchaseService::Current().Initialize(std::move(products));
  EventManager::Subscribe(this, &StoreModel::OnSaveChosen);
  DeliverSoon();
}

void StoreModel::OnSaveChosen(const ProfileResolvedEvent&) { DeliverSoon(); }

void StoreModel::OnLiveEvent() {
  if (!HotelSave().latePurchases.Empty()) DeliverSoon();
}

void StoreModel::DeliverSoon() {
  delivery_.Stop();
  delivery_ = Start(DeliverAtHome());
}

const HotelShopConfig* StoreModel::GetShopConfigById(int shopId) {
  return RavadIvodConfigManager::Instance().ShopList.Find(shopId);
}

const Product* StoreModel::GetProductInfo(int shopId) const {
  const HotelShopConfig* row = GetShopConfigById(shopId);
  for (const Product& product : PurchaseService::Current().Products()) {
    if (row && product.id == row->Product_Id) return &product;
  }
  return nullptr;
}

std::string StoreModel::GetPriceText(int shopId) const {
  return CommonUtils::GetLocalizedPriceString(PaidRowOf(shopId));
}

std::optional<ShopOrder> StoreModel::OrderFor(int shopId) const {
  const HotelShopConfig* row = GetShopConfigById(shopId);
  const ProductKind* kind = row ? ProductKind::Of(*row) : nullptr;
  if (!kind) return {};
  ShopOrder order{.shopId = shopId,
                  .type = row->ProductType,
                  .paidId = PaidRowOf(shopId),
                  .source = kind->source ? *kind->source : ""};
  if (const auto* bundle = RavadIvodConfigManager::Instance().BundleList.Find(&HotelBundleConfig::ShopItemId, shopId))
    order.SetGoods(ItemData::Zip(bundle->BundleItemList, bundle->BundleItemCountList));
  if (kind->bind && !kind->bind(*row, order)) return {};
  if (!AreKnownGoods(order.Goods())) return {};
  Bind(order);
  return order;
}

StorageStoreItem& StoreModel::GetStorageItem(int shopId) {
  StorageStoreItem& item = HotelSave().storeItems.GetOrAdd(shopId);
  if (DayOf(item.buyTime.When()) < DayOf(ServerNow())) item.buyCount = 0;
  return item;
}

int StoreModel::GetTodayBuyCount(int shopId) {
  return HotelSave().storeItems.Has(shopId) ? GetStorageItem(shopId).buyCount.Get() : 0;
}

void StoreModel::AddItemCount(int shopId) {
  StorageStoreItem& item = GetStorageItem(shopId);
  ++item.buyCount;
  item.buyTime = ServerNow();
}

int StoreModel::PiggyDealId() {
  return int(PiggyBankABTestModel::Instance().GetPiggyAbTestType()) == 0 ? PiggyDeal : OtherPiggyDeal;
}

bool StoreModel::IsCanBuyEnergyBoxStoreItem() {
  AdLogicManager& ads = AdLogicManager::Instance();
  return ads.GetRvCountLeft(eAdReward::E_DailyDeals) > 0 && !ads.IsRewardedVideoInCD(eAdReward::E_DailyDeals) &&
         ads.ShouldShowRV(eAdReward::E_DailyDeals);
}

}  // namespace larkmoor
