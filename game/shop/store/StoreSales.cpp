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
  const int numbers[] = {sale.ShopSaleData1, sale.ShopSaleData2, sale.ShopSaleData3};
  for (const auto& [name, kind, needed] : Kinds) {
    if (name != sale.ShopSaleType || sale.ManualEnd) continue;
    const bool complete = std::all_of(numbers, numbers + needed, [](int number) { return number > 0; });
    if (complete && (kind != SecondDiscount || StoreModel::GetShopConfigById(sale.ShopSaleData3))) return kind;
    Log::Warning(Format("the sale {0} on row {1} lacks a number or its row, and is left out", name, sale.ShopItemId));
  }
  return Normal;
}

// Those that nobody claims come by themselves when the sale is over.
OwedPrize FreeOnes(const StoreSaleConfig& sale) { return {"sale-" + sale.StoreSaleInsId, "BuyGetFree"}; }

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
    if (const auto kind = sale.StoreSaleType(); kind == SecondDiscount || kind == BuyGetFree) return &sale;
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

bool StoreSales::IsClaim(int shopId) const {
  const StorageStoreSaleItem* progress = GetSaleItem(shopId);
  return progress && progress->isClaimCard;
}

void StoreSales::AddBuyCount(int shopId) {
  StorageStoreSaleItem* progress = GetSaleItem(shopId);
  if (!progress) return;
  const StoreSaleConfig& sale = *GetSaleConfigByShopId(shopId);
  if (sale.StoreSaleType(true) == BuyGetFree && !progress->isClaimCard)
    BIManager::SendCommonOpsEvent("BuyGetFree", sale.StoreSaleInsId, CommonOpsEventAction::Purchase, {shopId});
  ++progress->buyCount;
  const std::optional<ShopOrder> order = StoreModel::Instance().OrderFor(shopId);
  if (order && sale.kind == BuyGetFree && progress->buyCount == sale.StoreSaleData1) {
    Rewards::Items goods = order->Goods();
    for (ItemData& item : goods) item.count *= sale.StoreSaleData2;
    FreeOnes(sale).Add(goods, {.due = sale.EndTime, .text = "store_free_late"});
  }
  EventDispatcher::DispatchEvent(Events::STORE_SALE_UPDATE);
}

bool StoreSales::HasEarnedFree(int shopId) const {
  const StoreSaleConfig* sale = Running(shopId, BuyGetFree);
  return sale && !IsClaim(shopId) && GetBuyCount(shopId) >= sale->StoreSaleData1;
}

bool StoreSales::ClaimFree(int shopId, Vec2 from) {
  if (!HasEarnedFree(shopId)) return false;
  GetSaleItem(shopId)->isClaimCard = true;
  Rewards::Give(FreeOnes(*GetSaleConfigByShopId(shopId)).Take(), {BiEventLarkmoor::ItemChangeReason::ShopSales}, from);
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
