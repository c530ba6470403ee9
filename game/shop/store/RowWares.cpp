// The rows of the shop's table as wares.
#include <cmath>

#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/StoreTables.h"
#include "game/config/TableCheck.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/ShopEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/BoardWares.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/ItemText.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

Ware Plain(const HotelShopConfig& row) {
  return {.state = Ware::ForSale,
          .shopId = row.Id,
          .price = {.way = Price::Money, .text = StoreModel::Instance().GetPriceText(row.Id)},
          .title = Localized(row.Name),
          .picture = row.Image,
          .tag = row.Best_deal > 0 && row.Best_deal <= int(Ware::Tag::Hot) ? Ware::Tag(row.Best_deal) : Ware::Tag::None,
          .discount = int(std::lround(row.ShowDiscount * 100))};
}

// Each further kind of coin has pictures of its own: "store/coins1_104".
std::string PictureOf(const HotelShopConfig& row, int currency) {
  const bool usual = currency == ResourceId::Diamond || currency == ResourceId::Coin;
  return usual ? row.Image : Format("{0}_{1}", row.Image, currency);
}

void SellForDiamonds(Ware& ware, const HotelShopConfig& row, const ShopOrder& order) {
  const bool coins = row.ProductType == eProductType::Gold;
  const ItemChangeReason reason = coins ? ItemChangeReason::ShopBuyCoin : ItemChangeReason::ShopSales;
  ware.price = {.way = Price::Diamonds, .amount = row.DiamondPrice, .reason = reason};
  ware.deliver = [=](Vec2 from) {
    Rewards::Give(order.Goods(),
                  {reason, MergeEventArgs{.type = MergeItemChangeShopSales, .isChange = true}, RewardBoard::Current},
                  from);
    StoreModel::Instance().AddBuyCount(order);
    AudioManager::Instance().PlaySound("rva_item_buyin");
    StoreModel::AddItemCount(order.shopId);
    if (coins) return;
    EventDispatcher::DispatchEvent(Events::HOTEL_DAILYDEALS_PURCHASE_SUCCESS, order.shopId);
  };
}

void ApplySale(Ware& ware) {
  const StoreModel& store = StoreModel::Instance();
  const int id = ware.shopId;
  if (ware.price.way == Price::Money && store.PaidRowOf(id) != id) {
    ware.price.before = CommonUtils::GetLocalizedPriceString(id);
    ware.discount = store.GetSaleConfigByShopId(id)->StoreSaleData2;
  }
  const StoreSaleConfig* sale = store.Running(id, StoreSaleGemType::BuyGetFree);
  if (sale && !store.IsClaim(id)) {
    const int needed = sale->StoreSaleData1;
    ware.note =
        Format("{0} {1} ({2}/{3})", Localized("UI_shop_tag_buy", needed),
               Localized("UI_shop_tag_get", sale->StoreSaleData2), std::min(store.GetBuyCount(id), needed), needed);
  }
  if (!store.HasEarnedFree(id)) return;
  ware.price = {.way = Price::Free, .text = Localized("store_claim")};
  ware.calls = true;
  ware.deliver = [id](Vec2 from) { StoreModel::Instance().ClaimFree(id, from); };
}

void AsBundle(Ware& ware, const HotelShopConfig& row, const ShopOrder& order) {
  ware.contents = order.Goods();
  const auto* bundle = RavadIvodConfigManager::Instance().BundleList.Find(&HotelBundleConfig::ShopItemId, row.Id);
  if (!bundle) return;
  ware.title = Localized(bundle->Name);
  ware.picture = bundle->Image;
  if (row.ProductType == eProductType::SpecialPack) return;  // its model says how long it is there

  const int limit = row.LmtNum > 0 && bundle->LifeNum > 0 ? std::min(row.LmtNum, bundle->LifeNum)
                                                          : std::max(row.LmtNum, bundle->LifeNum);
  const int left = limit - StoreModel::GetTodayBuyCount(row.Id);
  if (limit > 0) ware.note = Localized("UI_info_text11", std::max(left, 0));
  const bool daily = row.ProductType == eProductType::LimitBundle;
  if (limit > 0 && left < 1) ware.state = daily ? Ware::SoldOut : Ware::Absent;
  if (!UnlockManager::IsArriveUnlockNode(bundle->UnlockLevel)) ware.state = Ware::Absent;
  if (daily)
    ware.onAsked = [id = row.Id] { HotelBI::SendGameEvent(HotelEventType::GameEventDailylimitpackPayClick, {id}); };
}

void AsWeeklyCard(Ware& ware, const HotelShopConfig& row) {
  const bool hadOne = HotelSave().privilegeCard.weeklyCardBuyCount > 0;
  const auto* card =
      PrivilegeCardConfigManager::Instance().PrivilegeCardBaseList.Find(&PrivilegeCardBase::ShopID, row.Id);
  if (!card || hadOne != (row.ProductType == eProductType::WeeklyCard2)) {
    ware.state = Ware::Absent;
    return;
  }
  ware.lines = {Localized("WeeklyCard_gift_1", card->LifeLimit), Localized("WeeklyCard_gift_2", card->AddBagCount)};
  if (!card->ItemCountWeekly.empty()) ware.lines.push_back(Localized("WeeklyCard_gift_3", card->ItemCountWeekly[0]));
  ware.note = Localized(PrivilegeCardModel::Instance().WeeklyCardIsActive() ? "WeeklyCard_adds" : "WeeklyCard_days",
                        card->WeeklyCardDuration);
}

Ware NoAdverts(const HotelShopConfig& row) {
  Ware ware = Plain(row);
  const bool owned = HotelSave().privilegeCard.isRemoveInterAds;
  ware.title = Localized("RemoveAd_productName");
  ware.state = owned ? Ware::SoldOut : Ware::ForSale;
  if (owned) {
    ware.explain = [] { CommonUtils::OpenCommonConfirmWindow({.DescString = "RemoveAd_purchaseSuccess"}); };
  } else {
    ware.explain = [] { Offers::Open(Offers::NoAdverts, "storeinfo"); };
  }
  ApplySale(ware);
  return ware;
}

}  // namespace

CHECK_TABLES(CoinsForSale) {
  const auto& worlds = HotelConfigManager::Instance().HotelWorldConfigs;
  Need(!worlds.empty(), "worlds needs a row");
  Each(RavadIvodConfigManager::Instance().ShopList, [&](const HotelShopConfig& row) {
    if (row.ProductType != eProductType::Gold || worlds.empty()) return;
    for (const HotelWorldConfig& world : worlds) Picture(PictureOf(row, world.CoinId));
    const int least = row.DiamondPrice * worlds[0].CurrencyRatio;
    Need(row.Amount >= least, Format("so many diamonds buy {0} coins wherever they are missing", least));
  });
}

Ware Wares::OfRow(int shopId) {
  const HotelShopConfig* row = StoreModel::GetShopConfigById(shopId);
  if (!row) return {};
  if (row->ProductType == eProductType::DailyDeal) return DailyDeal(*row);
  if (row->ProductType == eProductType::PermanentCard_RemoveInter) return NoAdverts(*row);
  const std::optional<ShopOrder> order = StoreModel::Instance().OrderFor(shopId);
  if (!order) return {};

  Ware ware = Plain(*row);
  switch (row->ProductType) {
    case eProductType::Diamond:
    case eProductType::Gold:
      ware.title = Format("{0} {1:N0}", UserData::IconInText(order->ids[0]), order->counts[0]);
      ware.picture = PictureOf(*row, order->ids[0]);
      // During a sale, another one may be.
      if (ware.tag == Ware::Tag::Off && StoreModel::Instance().GetDiscountOne()) ware.tag = Ware::Tag::None;
      break;
    case eProductType::WeeklyCard1:
    case eProductType::WeeklyCard2:
      AsWeeklyCard(ware, *row);
      break;
    default:
      AsBundle(ware, *row, *order);
  }
  if (row->LmtNum > 0 && StoreModel::GetTodayBuyCount(shopId) >= row->LmtNum && ware.state == Ware::ForSale)
    ware.state = Ware::Absent;
  if (row->DiamondPrice > 0 || row->Product_Id.empty()) SellForDiamonds(ware, *row, *order);
  ApplySale(ware);
  return ware;
}

}  // namespace larkmoor
