/*
 * Draws the flash sale's slots, keeps them in the save and counts what is bought and refreshed.
 * GetDailyShopItems is the way in: it empties the record when a refresh hour has come and draws if
 * needed. The purchase methods take the saved slots as they stand, so it should have run before
 * them. RefreshDailyShop draws at once, whatever the hour.
 */
#include "game/shop/store/FlashSale.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/TaskItemConfig.h"
#include "game/core/WeightedSelection.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

using Rows = std::vector<const MergeItem*>;

// Null if the table has no such row; then each slot can be bought once and the diamond price is 0.
const DailyShop* Rules() {
  constexpr int FlashSaleRow = 2;
  return RavadIvodConfigManager::Instance().DailyShopList.Find(&DailyShop::Type, FlashSaleRow);
}

bool IsUnlocked(const MergeItem& row) { return HotelSave().mergeUnlockItem.unlockIds.Has(row.Id); }

bool IsOfProducers(const MergeItem& row) {
  const MergeLine* line = MergeConfigManager::GetMergeLine(&row);
  return line && line->Type == 1;
}

// Adds one that fits and isn't there yet, drawn by its weight. False if there is none.
bool DrawInto(Rows& drawn, const std::function<bool(const MergeItem&)>& fits) {
  const auto& all = GameConfigManager::Instance().MergeItemList;
  // A weight of 0 keeps a row out of the draw. Rows already drawn are known by their address, so
  // `drawn` must point into this same table.
  const int index = WeightedSelectionIndex(all, [&](const MergeItem& row) {
    return row.Flashsall_power > 0 && fits(row) && std::ranges::count(drawn, &row) == 0 ? row.Flashsall_power : 0;
  });
  if (index >= 0) drawn.push_back(&all[size_t(index)]);
  return index >= 0;
}

// The lowest that is asked for of each line, in the order of the orders.
Rows LowestDemands() {
  Rows lowest;
  TaskManager& tasks = TaskManager::Instance();
  for (const int taskId : tasks.GetCurTasks()) {
    const TaskItemConfig* task = tasks.GetTaskConfig(taskId);
    for (const ItemData& demand : task ? task->Demands : ItemCounts()) {
      const MergeItem* row = MergeConfigManager::GetItemConfig(demand.id);
      if (!row) continue;
      // One entry per line, replaced in place: demands for levels 5 and then 3 of a line leave
      // level 3 where the 5 stood.
      const auto same = std::ranges::find(lowest, row->In_ine, &MergeItem::In_ine);
      if (same == lowest.end()) {
        lowest.push_back(row);
      } else if (row->Level < (*same)->Level) {
        *same = row;
      }
    }
  }
  return lowest;
}

// Picks up to five goods from the lines that orders ask for, fills up with unlocked items or
// boxes, and puts up to two producer items in front. Each part may come out shorter if too few
// rows fit.
Rows Draw() {
  Rows goods;
  for (const MergeItem* wanted : LowestDemands()) {
    if (goods.size() == FlashSale::dailyCount || IsOfProducers(*wanted)) continue;
    // Nothing above the wanted level is offered, and such an item needn't be unlocked. If none
    // fits, no slot is used up.
    DrawInto(goods, [&](const MergeItem& row) { return row.In_ine == wanted->In_ine && row.Level <= wanted->Level; });
  }
  const auto fills = [](const MergeItem& row) {
    constexpr int Box = 2;
    return (IsUnlocked(row) || row.Type == Box) && !IsOfProducers(row);
  };
  while (goods.size() < FlashSale::dailyCount && DrawInto(goods, fills)) continue;
  // Heaviest first; equal weights keep the order in which they were drawn.
  std::ranges::stable_sort(goods, std::greater(), &MergeItem::Flashsall_power);

  Rows all;
  const auto builds = [](const MergeItem& row) { return IsUnlocked(row) && IsOfProducers(row); };
  while (all.size() < FlashSale::ProducerSlots && DrawInto(all, builds)) continue;
  // Goods follow directly, so with a single producer item they begin at index 1, not at
  // ProducerSlots.
  all.insert(all.end(), goods.begin(), goods.end());
  return all;
}

void GenerateDailyShopItems() {
  StorageFlashSale& sale = HotelSave().flashSale;
  // Only the slots go, with their purchase counts. The refresh counts must stay, as the diamond
  // price grows with them.
  sale.items.Clear();
  for (const MergeItem* row : Draw()) sale.items.Add().itemId = row->Id;
  sale.refreshTime = DeviceNow();
  // Marks the slots as drawn: GetDailyShopItems draws again while this is 0.
  sale.forceRefresh = 1;
  AdLogicManager::Instance().SetRvCount(eAdReward::E_FlashSale_Buy, 0);
  AdLogicManager::Instance().SetRvCd(eAdReward::E_FlashSale_Buy, 0);
}

}  // namespace

RefreshHours FlashSale::FlashSaleHours() {
  return RefreshHours(HotelConfigManager::Instance().Global().FlashSaleRefreshTime);
}

const StorageFlashSale& FlashSale::GetDailyShopItems() {
  StorageFlashSale& sale = HotelSave().flashSale;
  // Clears the whole record, refresh counts included, so the diamond price starts over.
  if (FlashSaleHours().IsDue(sale.refreshTime.When())) sale.Clear();
  const auto retired = [](const StorageStoreItem& slot) { return !MergeConfigManager::GetItemConfig(slot.itemId); };
  // One slot whose item has left the tables is enough to draw all of them anew.
  if (sale.forceRefresh == 0 || sale.items.Find(retired)) GenerateDailyShopItems();
  return sale;
}

int FlashSale::GetBuyDailyItemCount(int index) {
  const auto& slots = HotelSave().flashSale.items;
  // A negative index becomes huge as size_t, so this one check covers both ends.
  if (size_t(index) >= slots.Count()) return 0;
  // With an Amount of 3 and one purchase, 2 are left. If the table's Amount falls below the count,
  // the result is 0.
  return std::max(0, (Rules() ? Rules()->Amount : 1) - slots[size_t(index)].buyCount);
}

void FlashSale::BuyDailyItem(int index) {
  auto& slots = HotelSave().flashSale.items;
  if (size_t(index) >= slots.Count()) return;
  ++slots[size_t(index)].buyCount;
  slots[size_t(index)].buyTime = ToSavedSeconds(ServerNow());
}

int FlashSale::GetDiamondsRefreshPrice() {
  const DailyShop* rules = Rules();
  // With a base price of 10 and a Price_idex of 1, the refreshes cost 10, 20, 30.
  // GetDailyShopItems may draw here, and it resets the count first if the hour has come.
  return rules ? rules->Refresh_gem_price * (1 + rules->Price_idex * GetDailyShopItems().refreshCount_diamonds) : 0;
}

void FlashSale::RefreshDailyShop(RefreshBy paid) {
  GenerateDailyShopItems();
  StorageFlashSale& sale = HotelSave().flashSale;
  const bool video = paid == RefreshBy::Video;
  // Videos have their own count, so they don't raise the diamond price.
  ++(video ? sale.refreshCount_Rv : sale.refreshCount_diamonds);
  (video ? sale.rv_refresh_time : sale.diamongs_refresh_time) = ServerNow();
  LarkmoorBiManager::SendGameEvent(GameEventShopFlashsaleFleshWork);
}

}  // namespace larkmoor
