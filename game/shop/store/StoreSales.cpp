#include "game/shop/store/StoreSales.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/ShopEvents.h"
#include "game/flow/OpenConditions.h"
#include "game/rewards/OwedPrize.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/assets/VersionInfo.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Shop.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor {
namespace {

using enum StoreSaleGemType;

constexpr struct {
  std::string_view name;
  StoreSaleGemType kind;
  int numbers;  // that it needs
} Kinds[] = {{"HANDSEL_MULTIPLES", HandselMultiples, 1},
             {"SECOND_DISCOUNT", SecondDiscount, 3},
             {"BUY_GET_FREE", BuyGetFree, 2},
             {"BUY_GET_SPIN", BuyGetSpin, 2}};

StoreSaleGemType KindOf(const ShopSaleConfig& sale) {
  if (sale.ManualEnd) return Normal;
  const int numbers[] = {sale.ShopSaleData1, sale.ShopSaleData2, sale.ShopSaleData3};
  const HotelShopConfig* row = StoreModel::GetShopConfigById(int(sale.ShopItemId));
  for (const auto& [name, kind, needed] : Kinds) {
    if (!row || name != sale.ShopSaleType) continue;
    const bool complete = std::all_of(numbers, numbers + needed, [](int number) { return number > 0; });
    const bool fits = kind == BuyGetFree ? row->Amount > 0
                                         : kind != SecondDiscount ||
                                               (row->Price > 0 && StoreModel::GetShopConfigById(sale.ShopSaleData3));
    if (complete && fits) return kind;
  }
  Log::Warning(Format("the sale {0} is unknown, lacks a number, or can't be on row {1}, and is left out",
                      sale.ShopSaleType, sale.ShopItemId));
  return Normal;
}

OwedPrize FreeOnes(int shopId) { return {Format("free-{0}", shopId), "BuyGetFree"}; }

}  // namespace

StoreSaleGemType StoreSaleConfig::StoreSaleType(bool ignoreEndTime) const {
  const int64_t now = APIManager::Instance().GetServerTime();
  const bool running = now > StartTime && (ignoreEndTime || now < EndTime);
  return running && ActivityModel::CheckOpenType(OpenType, OpenTypeParam) ? kind : Normal;
}

void StoreSales::RequestActivityInfosFromServer() {
  const int fresh = HotelConfigManager::Instance().Global().SeverActivityDataFetchCD;
  if (fetchedAt_ && Utils::GetTimeStampSeconds() < *fetchedAt_ + fresh) return;
  APIManager::Instance().Send(
      CGetShopConfig{.Platform = Platform::Google, .Version = uint64_t(AssetConfigController::Instance().VersionCode)},
      {&StoreModel::Instance(),
       [this](const SGetShopConfig& reply) {
         ParseActivityServerData(reply);
         fetchedAt_ = Utils::GetTimeStampSeconds();
       }},
      [](const ApiError& error) { Log::Info("no news of sales: " + error.Text()); });
}

void StoreSales::ParseActivityServerData(const SGetShopConfig& reply) {
  sales_.clear();
  const int64_t now = APIManager::Instance().GetServerTime();
  for (const ShopSaleConfig& sale : reply.ShopSaleConfigs) {
    const StoreSaleGemType kind = KindOf(sale);
    if (kind == Normal || int64_t(sale.EndTime) <= now || GetSaleConfigByShopId(int(sale.ShopItemId))) continue;
    sales_.push_back({int(sale.ShopItemId), kind, sale.ShopSaleData1, sale.ShopSaleData2, sale.ShopSaleData3,
                      sale.OpenType, sale.OpenParam, sale.ShopSaleInsId, int64_t(sale.StartTime),
                      int64_t(sale.EndTime)});
    // Older versions only counted.
    const auto order = StoreModel::Instance().OrderFor(int(sale.ShopItemId));
    if (order && GetBuyCount(order->shopId) >= sale.ShopSaleData1) OweFree(*order);
  }
  EventDispatcher::DispatchEvent(Events::STORE_SALE_UPDATE);
}

const StoreSaleConfig* StoreSales::GetSaleConfigByShopId(int shopId) const {
  const auto found = std::ranges::find(sales_, shopId, &StoreSaleConfig::ShopItemId);
  return found == sales_.end() ? nullptr : &*found;
}

const StoreSaleConfig* StoreSales::Running(int shopId, StoreSaleGemType kind) const {
  const StoreSaleConfig* sale = GetSaleConfigByShopId(shopId);
  return sale && sale->StoreSaleType() == kind ? sale : nullptr;
}

const StoreSaleConfig* StoreSales::GetDiscountOne() const {
  for (const StoreSaleConfig& sale : sales_) {
    const auto kind = sale.StoreSaleType();
    if (kind == SecondDiscount || (kind == BuyGetFree && !IsClaim(sale.ShopItemId))) return &sale;
  }
  return nullptr;
}

int StoreSales::PaidRowOf(int shopId) const {
  const StoreSaleConfig* sale = Running(shopId, SecondDiscount);
  return sale && StoreModel::GetShopConfigById(sale->StoreSaleData3) ? sale->StoreSaleData3 : shopId;
}

StorageStoreSaleItem* StoreSales::GetSaleItem(int shopId) const {
  const StoreSaleConfig* sale = GetSaleConfigByShopId(shopId);
  return sale ? &HotelSave().storeSaleData.GetOrAdd(shopId).buyInfo.GetOrAdd(sale->StoreSaleInsId) : nullptr;
}

int StoreSales::GetBuyCount(int shopId) const {
  const StorageStoreSaleItem* progress = GetSaleItem(shopId);
  return progress ? progress->buyCount.Get() : 0;
}

void StoreSales::Bind(ShopOrder& order) const {
  const StoreSaleConfig* sale = GetSaleConfigByShopId(order.shopId);
  if (!sale) return;
  const StorageStoreSaleItem& progress = *GetSaleItem(order.shopId);
  const bool earns = sale->StoreSaleType() == BuyGetFree && progress.buyCount + 1 >= sale->StoreSaleData1;
  order.sale = sale->StoreSaleInsId;
  order.free = earns && !progress.isClaimCard ? sale->StoreSaleData2 : 0;
}

void StoreSales::AddBuyCount(ShopOrder order) {
  if (order.sale.empty()) Bind(order);  // older versions noted none
  if (order.sale.empty()) return;
  const StoreSaleConfig* sale = GetSaleConfigByShopId(order.shopId);
  if (sale && sale->StoreSaleType(true) == BuyGetFree && !IsClaim(order.shopId))
    BIManager::SendCommonOpsEvent("BuyGetFree", order.sale, CommonOpsEventAction::Purchase, {order.shopId});
  ++HotelSave().storeSaleData.GetOrAdd(order.shopId).buyInfo.GetOrAdd(order.sale).buyCount;
  OweFree(order);
  EventDispatcher::DispatchEvent(Events::STORE_SALE_UPDATE);
}

void StoreSales::OweFree(const ShopOrder& order) {
  StorageStoreSaleItem& progress = HotelSave().storeSaleData.GetOrAdd(order.shopId).buyInfo.GetOrAdd(order.sale);
  if (order.free < 1 || progress.isClaimCard) return;
  progress.isClaimCard = true;
  Rewards::Items goods = order.Goods();
  for (ItemData& item : goods) item.count *= order.free;
  FreeOnes(order.shopId).Add(goods, {.text = "store_free"});
}

bool StoreSales::HasEarnedFree(int shopId) const { return bool(FreeOnes(shopId)); }

bool StoreSales::IsClaim(int shopId) const {
  const StorageStoreSaleItem* progress = GetSaleItem(shopId);
  return progress && progress->isClaimCard && !HasEarnedFree(shopId);
}

bool StoreSales::ClaimFree(int shopId, Vec2 from) {
  if (!HasEarnedFree(shopId)) return false;
  Rewards::Give(FreeOnes(shopId).Take(), {BiEventLarkmoor::ItemChangeReason::ShopSales}, from);
  EventDispatcher::DispatchEvent(Events::HOTEL_CLAIM_FREE_SUCCESS, shopId);
  return true;
}

void StoreSales::SendActivityBI() const {
  for (const StoreSaleConfig& sale : sales_) {
    if (sale.StoreSaleType() == BuyGetFree && !IsClaim(sale.ShopItemId))
      BIManager::SendCommonOpsEvent("BuyGetFree", sale.StoreSaleInsId, CommonOpsEventAction::ShowEntry);
  }
}

}  // namespace larkmoor
