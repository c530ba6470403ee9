// The store in the debug menu.
#include "game/config/ResourceId.h"
#include "game/core/Format.h"
#include "game/core/WeightedSelection.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Shop.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/DiscountModel.h"
#include "game/shop/store/LocalPurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/store/windows/UIStoreController.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

using enum StoreSaleGemType;
constexpr DebugTab Tab = DebugTab::ShopSales;

void ListSales(DebugCall& call, std::optional<StoreSaleGemType> only) {
  const StoreModel& store = StoreModel::Instance();
  std::string lines;
  int count = 0;
  for (const StoreSaleConfig& sale : store.SaleConfigs()) {
    if (only && sale.kind != only) continue;
    const int id = sale.ShopItemId;
    ++count;
    lines += Format("\nrow {0}: {1}, kind {2}, running: {3}, numbers {4} {5} {6}, bought {7}, claimed: {8}", id,
                    sale.StoreSaleInsId, int(sale.kind), sale.StoreSaleType() != Normal, sale.StoreSaleData1,
                    sale.StoreSaleData2, sale.StoreSaleData3, store.GetBuyCount(id), store.IsClaim(id));
  }
  call.Show(Format("{0} sales", count) + lines);
}

REGISTER(DebugCfg, Tab, "折扣", "list discounts", "", [](DebugCall& call) { ListSales(call, SecondDiscount); });
REGISTER(DebugCfg, Tab, "买N送N", "list free ones", "", [](DebugCall& call) { ListSales(call, BuyGetFree); });
REGISTER(DebugCfg, Tab, "打印所有", "list sales", "", [](DebugCall& call) { ListSales(call, {}); });
REGISTER(DebugCfg, Tab, "清空", "forget sale progress", "", [](DebugCall&) { HotelSave().storeSaleData.Clear(); });

REGISTER(DebugCfg, Tab, "开始促销", "start sales", "seconds", [](DebugCall& call) {
  const auto now = uint64_t(APIManager::Instance().GetServerTime());
  const uint64_t end = now + uint64_t(call.Int(1, 3600)) * 1000;
  const auto sale = [&](uint32_t row, const char* type, int first, int second, int third) {
    return ShopSaleConfig{{}, row, "debug", type, first, second, third, now - 1, end};
  };
  StoreModel::Instance().ParseActivityServerData(
      {.ShopSaleConfigs = {sale(3, "SECOND_DISCOUNT", 1, 30, 103), sale(2, "BUY_GET_FREE", 2, 1, 0)}});
});

REGISTER(DebugCfg, Tab, "促销弹窗信息", "sale notice state", "",
         [](DebugCall& call) { call.Show(DiscountModel::Instance().DEBUG_Info()); });
REGISTER(DebugCfg, DebugTab::MergeTasks, "删除flash商店", "clear flash sale", "", [](DebugCall& call) {
  HotelSave().flashSale.Clear();
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "折扣弹窗", "sale notice", "", [](DebugCall& call) {
  if (!DiscountModel::Instance().TryShow()) call.Refuse(DiscountModel::Instance().DEBUG_Info());
  call.CloseMenu();
});

REGISTER(DebugCfg, Tab, "简易商店", "small store", "", [](DebugCall& call) {
  UIStoreController::Open();
  call.CloseMenu();
});

REGISTER(DebugCfg, Tab, "购买", "buy", "row", [](DebugCall& call) {
  if (!StoreModel::Instance().OrderFor(call.Int(1))) call.Refuse("that isn't for sale");
  StoreModel::Instance().Purchase(call.Int(1));
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "购买失败", "fail purchases", "1 or 0",
         [](DebugCall& call) { LocalPurchaseService::Instance().fails = call.Int(1, 1) != 0; });
REGISTER(DebugCfg, Tab, "购买延迟", "delay purchases", "seconds",
         [](DebugCall& call) { LocalPurchaseService::Instance().secondsLate = call.Int(1); });

REGISTER(DebugCfg, Tab, "免费礼物", "show daily gift", "", [](DebugCall& call) {
  call.Show(Format("idx = {0} , canClaim = {1}", HotelSave().curFreeShopIdx.Get(), StoreModel::CanClaimFree()));
});
REGISTER(DebugCfg, Tab, "重置免费礼物", "reset daily gift", "", [](DebugCall&) {
  HotelSave().curFreeShopIdx = 0;
  HotelSave().gotShopFreeTime = 0;
});

REGISTER(DebugCfg, DebugTab::Merge, "重置Rv商店", "restock video store", "", [](DebugCall& call) {
  StoreModel::RvRefreshAdStore();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::MergeCompatibility, "闪购刷出老物品", "retired item in flash sale", "",
         [](DebugCall& call) {
           auto& slots = HotelSave().flashSale.items;
           if (slots.Empty()) call.Refuse("the flash sale is empty");
           slots[size_t(GameRandom().Int(0, int64_t(slots.Count())))].itemId = FirstMergeItemId;  // which has no row
           call.CloseMenu();
         });

}  // namespace
}  // namespace larkmoor
