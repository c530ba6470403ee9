// The offers in the debug menu.
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/Format.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/store/PurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using enum DebugTab;

REGISTER(DebugCfg, MergeTasks, "清除新手礼包记录", "reset starter pack", "", [](DebugCall& call) {
  StoreModel::GetStorageItem(StartPack::ShopId).buyCount = 0;
  HotelSave().startPack.Clear();
  call.CloseMenu();
});
REGISTER(DebugCfg, MergeTasks, "删除去插屏广告", "bring adverts back", "", [](DebugCall& call) {
  HotelSave().privilegeCard.isRemoveInterAds = false;
  call.CloseMenu();
});
REGISTER(DebugCfg, Common, "购买不可消耗商品", "buy no adverts", "", [](DebugCall& call) {
  if (HotelSave().privilegeCard.isRemoveInterAds)
    return call.Show("You already own this product, you can not purchase more");
  const HotelShopConfig* row = RavadIvodConfigManager::Instance().ShopList.Find(
      &HotelShopConfig::ProductType, int(eProductType::PermanentCard_RemoveInter));
  if (!row) call.Refuse("that isn't for sale");
  StoreModel::Instance().Purchase(row->Id, {}, [](bool got) { Log::Info(Format("Purchase sucess = {0}", got)); });
  call.CloseMenu();
});
// The till remembers only what was paid for and hasn't arrived.
REGISTER(DebugCfg, Common, "恢复不可消耗商品", "restore purchases", "", [](DebugCall& call) {
  if (HotelSave().privilegeCard.isRemoveInterAds)
    return call.Show("You already own this product, you do not need to restore it");
  const std::vector<Receipt> receipts = PurchaseService::Current().Unfinished();
  std::string answer = Format("Restore {0} product(s)\n", receipts.size());
  for (const Receipt& receipt : receipts) answer += receipt.productId + "\n";
  StoreModel::Instance().DeliverUnfinished();
  call.Show(receipts.empty() ? "No product can be restored" : answer);
});

REGISTER(DebugCfg, SpecialPacks, "重置特价礼包", "reset special packs", "", [](DebugCall& call) {
  SpecialPackModel::DebugClearAll();
  call.CloseMenu();
});
REGISTER(DebugCfg, SpecialPacks, "设置当前为激活时间", "next special pack", "", [](DebugCall& call) {
  SpecialPackModel::Instance().DebugNextTime();
  call.CloseMenu();
});
// The whole chain, as far as the player has decorated. Nothing is paid or given.
REGISTER(DebugCfg, SpecialPacks, "单元测试", "walk special packs", "", [](DebugCall& call) {
  SpecialPackModel& packs = SpecialPackModel::Instance();
  SpecialPackModel::DebugClearAll();
  std::string seen;
  while (const HotelBundleConfig* pack = packs.GetCurrentOpenBundle()) {
    seen += Format("pack {0}, for {1} hours\n", pack->ShopItemId, pack->ValidTime);
    SpecialPackModel::MarkBought(pack->ShopItemId);
    packs.DebugNextTime();
  }
  SpecialPackModel::DebugClearAll();
  if (seen.empty()) call.Refuse("no pack is due yet");
  call.Show(seen);
});
REGISTER(DebugCfg, SpecialPacks, "跳过新手保护", "let offers open", "", [](DebugCall& call) {
  HotelSave().biData.totalLife = std::max<int>(HotelSave().biData.totalLife, Offers::QuietSeconds);
  call.CloseMenu();
});
REGISTER(DebugCfg, SpecialPacks, "开启酒店礼包", "begin hotel offer", "type", [](DebugCall& call) {
  if (!HotelSpecialOffer(call.Int(1)).Begin()) call.Refuse("that type has nothing left to offer, or too many are on");
  HotelSpecialOfferModel::Instance().SetPopOffer(call.Int(1));
  call.CloseMenu();
});

REGISTER(DebugCfg, BuildingBundles, "清除所有数据", "reset building bundles", "", [](DebugCall& call) {
  BuildBundleManager::ClearAllData();
  call.CloseMenu();
});
REGISTER(DebugCfg, BuildingBundles, "设置偏移小时", "shift building bundles", "hours", [](DebugCall& call) {
  if (call.Int(1) < 0) call.Refuse("only forwards");
  BuildBundleManager::Instance().debugHourOffset = call.Int(1);
  call.CloseMenu();
});
REGISTER(DebugCfg, BuildingBundles, "强制打开", "open building bundle", "bundle", [](DebugCall& call) {
  if (!BuildBundleManager::Row(call.Int(1))) call.Refuse("there is no such bundle");
  Offers::Open(Offers::Building, "icon", {call.Int(1)});
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
