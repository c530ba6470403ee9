// Merge items for coins, diamonds, videos or nothing, and what stands on the shelves between them.
#include "game/shop/store/BoardWares.h"

#include <limits>

#include "game/ads/AdLogicManager.h"
#include "game/ads/DailyRVModel.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/StoreTables.h"
#include "game/config/TaskItemConfig.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/ShopEvents.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageStore.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/UIManager.h"

namespace larkmoor::Wares {
namespace {

using BiEventLarkmoor::ItemChangeReason;
using Reports = LarkmoorBiManager;
using MergeConfigManager::GetItemConfig;

constexpr int EnergyBox = 25201, LuckyPig = 25401;
constexpr size_t MostOutputs = 4;

constexpr int Unlimited = std::numeric_limits<int>::max();  // videos of a placement without a cap

AdLogicManager& Ads() { return AdLogicManager::Instance(); }
bool HasVideos(eAdReward placement) { return Ads().GetRewardedVideoWatchCap(placement) != 0; }

std::string Countdown(int64_t seconds) { return "<sprite=timer> " + CommonUtils::FormatLongToTimeStr(seconds * 1000); }

const char* NameOf(Price::Way way) {
  return way == Price::Diamonds ? "gem" : way == Price::Coins ? "coin" : way == Price::Video ? "rv" : "free";
}

// Whether an order still lacks this item, or one that can be merged from it.
bool IsWanted(const MergeItem& item) {
  std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  TaskManager& tasks = TaskManager::Instance();
  for (const int taskId : tasks.GetCurTasks()) {
    const TaskItemConfig* task = tasks.GetTaskConfig(taskId);
    for (const auto [id, count] : task ? task->Demands : ItemCounts()) {
      const MergeItem* demand = GetItemConfig(id);
      if (demand && onBoard[id] < count && demand->In_ine == item.In_ine && demand->Level >= item.Level) return true;
    }
  }
  return false;
}

Ware OfItem(const MergeItem& item, int left, Price price) {
  return {.state = left > 0 ? Ware::ForSale : Ware::SoldOut,
          .price = std::move(price),
          .title = Localized(item.Name_key),
          .note = left > 0 && left < Unlimited ? Localized("UI_info_text11", left) : "",
          .itemId = item.Id,
          .wanted = left > 0 && IsWanted(item)};
}

void Give(int itemId, const Price& paid, MergeEventType report, RewardBoard board, Vec2 from) {
  const ReportExtras extras{{"type", NameOf(paid.way)}, {"amount", paid.way == Price::Video ? 1 : paid.amount}};
  Rewards::Give(
      {{itemId, 1}},
      {ItemChangeReason::ShopSales, MergeEventArgs{.type = report, .isChange = true, .extras = extras}, board}, from);
  AudioManager::Instance().PlaySound("rva_item_buyin");
}

Price FlashPrice(const MergeItem& item, int index, bool videoFirst) {
  constexpr int SlotsForCoins = 3;
  if (videoFirst && index == 0 && item.Flashsall_cost_rv != 0 && Ads().GetRvCountLeft(eAdReward::E_FlashSale_Buy) > 0)
    return {.way = Price::Video, .placement = eAdReward::E_FlashSale_Buy};
  const bool coins = index < SlotsForCoins ? item.Flashsall_cost_cion != 0 : item.Flashsall_cost_gem == 0;
  return {.way = coins ? Price::Coins : Price::Diamonds,
          .amount = coins ? item.Flashsall_cost_cion : item.Flashsall_cost_gem,
          .reason = ItemChangeReason::ShopFlashSale};
}

Ware Restock(const RefreshHours& hours, Price price) {
  const bool video = price.way == Price::Video;
  if (video ? !HasVideos(price.placement) : price.amount < 1) return {};
  return {.state = video && Ads().GetRvCountLeft(price.placement) < 1 ? Ware::SoldOut : Ware::ForSale,
          .price = std::move(price),
          .title = Localized("store_restock"),
          .note = Countdown(hours.SecondsLeft()),
          .more = Countdown(SecondsUntil(MidnightAfter(DeviceNow()), DeviceNow())),
          .picture = "store/restock"};
}

const Price RestockVideo{.way = Price::Video, .placement = eAdReward::E_FlashSale_Reresh};

}  // namespace

Ware DailyDeal(const HotelShopConfig& row) {
  const DailyShop* deal = RavadIvodConfigManager::Instance().DailyShopList.Find(row.Id);
  const MergeItem* item = deal ? GetItemConfig(deal->Id) : nullptr;
  constexpr Price::Way Ways[] = {Price::Diamonds, Price::Coins, Price::Video, Price::Free};  // as the table counts them
  if (!item || deal->Price.size() < 2 || size_t(deal->Price[0] - 1) >= std::size(Ways)) return {};

  const int bought = StoreModel::GetTodayBuyCount(row.Id);
  const Price price{.way = Ways[deal->Price[0] - 1],
                    .amount = deal->Price[1] + deal->Price_idex * bought,
                    .reason = ItemChangeReason::ShopSales,
                    .placement = eAdReward::E_DailyDeals};
  const bool video = price.way == Price::Video, free = price.way == Price::Free;
  if (video && !HasVideos(price.placement)) return {};
  Ware ware = OfItem(
      *item, video ? Ads().GetRvCountLeft(price.placement) : (free ? 1 : deal->Refresh_gem_times) - bought, price);
  ware.shopId = row.Id;
  ware.calls = ware.state == Ware::ForSale && (free || (video && Ads().ShouldShowRV(price.placement, false)));
  const int id = item->Id;
  ware.onAsked = [id] {
    if (id == EnergyBox) Reports::SendGameEvent(GameEventShopEnenrgyboxClick);
    if (id == LuckyPig) Reports::SendGameEvent(GameEventShopPiggyClick);
  };
  ware.deliver = [id, price, shopId = row.Id](Vec2 from) {
    StoreModel::AddItemCount(shopId);
    Give(id, price, MergeItemChangeShopDailyDeals, RewardBoard::Current, from);
    if (id == EnergyBox) Reports::SendGameEvent(GameEventShopEnenrgyboxGet);
    if (id == LuckyPig) Reports::SendGameEvent(GameEventShopPiggyGet);
    EventDispatcher::DispatchEvent(Events::HOTEL_DAILYDEALS_PURCHASE_SUCCESS, id);
  };
  return ware;
}

Ware FlashSlot(int index, bool videoFirst) {
  const auto& slots = FlashSale::GetDailyShopItems().items;
  if (size_t(index) >= slots.Count()) return {};
  const MergeItem& item = *GetItemConfig(slots[size_t(index)].itemId);
  const Price price = FlashPrice(item, index, videoFirst);
  if (price.way != Price::Video && price.amount < 1) return {};
  Ware ware = OfItem(item, FlashSale::GetBuyDailyItemCount(index), price);
  ware.onAsked = [way = price.way] { Reports::SendGameEvent(GameEventShopFlashsaleBuy, {{"type", NameOf(way)}}); };
  ware.deliver = [index, price, id = item.Id](Vec2 from) {
    Reports::SendGameEvent(GameEventShopFlashsaleGet, {{"id", id}});
    FlashSale::BuyDailyItem(index);
    Give(id, price, MergeItemChangeShopFlashSale, RewardBoard::Main, from);
  };
  return ware;
}

Ware VideoPosition(int position) {
  const PosType* place = AdStoreConfigManager::Instance().PosTypeList.Find(position);
  const auto placement = AdStore::PlacementOf(position);
  if (!place || !placement || !HasVideos(*placement)) return {};
  const MergeItem* item = GetItemConfig(AdStore::GetAdStoreItems()[position]);
  if (!item) return {};

  const int id = item->Id;
  const bool big = place->IsBig(), locked = place->IsMaster() && !PrivilegeCardModel::Instance().WeeklyCardIsActive();
  const Price price{.way = locked ? Price::CardOnly : Price::Video, .placement = *placement};
  Ware ware =
      OfItem(*item, big ? Ads().GetRvCountLeft(*placement) : AdStore::GetAdStoreItemLefyBuyCount(position, id), price);
  if (big) {
    ware.picture = item->Image;
    for (size_t i = 0; i < std::min(item->Output.size(), MostOutputs); ++i)
      ware.contents.push_back({item->Output[i], 0});
  } else {
    ware.onAsked = [id] { Reports::SendGameEvent(GameEventShopClick, {{"type", id}}); };
  }
  ware.deliver = [id, price, big](Vec2 from) {
    Give(id, price, MergeItemChangeAdStoreBuy, big ? RewardBoard::Current : RewardBoard::Main, from);
    if (big) return Reports::SendGameEvent(GameEventShopEnenrgyboxGet);
    Reports::SendGameEvent(GameEventShopFleshSuccess, {{"type", id}});
  };
  return ware;
}

Ware FreeGift() {
  if (!DailyGift::CfgFree()) return {};
  const bool open = DailyGift::CanClaimFree();
  return {.state = open ? Ware::ForSale : Ware::SoldOut,
          .title = Localized("store_gift"),
          .note = open ? "" : Countdown(DailyGift::FreeTimeRemain()),
          .picture = "gift",
          .calls = open,
          .deliver = [](Vec2) { DailyGift::Claim(); }};
}

Ware FlashRestock(Price::Way way) {
  const bool video = way == Price::Video;
  Ware ware =
      Restock(FlashSale::FlashSaleHours(), video ? RestockVideo
                                                 : Price{.way = Price::Diamonds,
                                                         .amount = FlashSale::GetDiamondsRefreshPrice(),
                                                         .reason = BiEventBellcrest::ItemChangeReason::BuyBoost});
  ware.onAsked = [way] { Reports::SendGameEvent(GameEventShopFlashsaleFleshClick, {{"type", NameOf(way)}}); };
  ware.deliver = [video](Vec2) {
    FlashSale::RefreshDailyShop(video ? FlashSale::RefreshBy::Video : FlashSale::RefreshBy::Diamonds);
    AudioManager::Instance().PlaySound("sfx_whoosh");
  };
  return ware;
}

Ware VideoRestock() {
  Ware ware = Restock(AdStore::AdStoreHours(), RestockVideo);
  ware.onAsked = [] { Reports::SendGameEvent(GameEventShopClick, {{"type", "rv_shop"}}); };
  ware.deliver = [](Vec2) {
    AdStore::RvRefreshAdStore();
    Reports::SendGameEvent(GameEventShopFleshSuccess, {{"source", "rv_shop"}});
  };
  return ware;
}

Ware VideoTasks() {
  if (!DailyRVModel::Instance().GetOpenStatus()) return {};
  return {.state = Ware::ForSale,
          .price = {.text = Localized("store_go")},
          .title = Localized("store_videos"),
          .picture = "video",
          .deliver = [](Vec2) { UIManager::Instance().OpenWindow(DailyRVModel::Window); }};
}

}  // namespace larkmoor::Wares
