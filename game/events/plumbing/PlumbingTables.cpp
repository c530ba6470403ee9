#include "game/events/plumbing/PlumbingTables.h"

#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

using namespace MergePlumbing;

CHECK_TABLES(PlumbingDays) {
  constexpr size_t Cells = 9;
  const auto& tables = MergePlumbingConfigManager::Instance();
  const auto& items = GameConfigManager::Instance().MergeItemList;
  const auto& lines = GameConfigManager::Instance().MergeLineList;
  const auto ofEvent = [&](int id) {
    const auto* item = items.Find(id);
    const MergeLine* line = item ? lines.Find(item->In_ine) : nullptr;
    return line && line->Board != 0;
  };

  Each(tables.MergeItemList, [&](const MergePlumbing::MergeItem& item) {
    Id(items, item.Id);
    Need(item.Attr >= bend && item.Attr <= all, "there is no such Attr");
    Alike("Require_item and Require_amount", item.Require_item, item.Require_amount);
    EachId(items, item.Require_item);
    for (const int amount : item.Require_amount) Need(amount > 0, "it needs at least one of each");
    Need((item.IsDirty == 1) == !item.Require_item.empty(), "what is dirty, and only that, needs something");
    if (item.IsDirty) Id(items, item.Clean_item);
  });
  Each(tables.BoardGridList, [&](const BoardGrid& cell) {
    if (cell.ItemId != -1) Id(items, cell.ItemId);
  });
  Each(tables.SellItemList, [&](const SellItem& offer) {
    const auto* bundle =
        RavadIvodConfigManager::Instance().BundleList.Find(&HotelBundleConfig::ShopItemId, offer.ShopId);
    Id(RavadIvodConfigManager::Instance().ShopList, offer.ShopId);
    Need(bundle && std::ranges::count(bundle->BundleItemList, offer.SellId), "its bundle lacks what it shows");
  });

  Each(tables.PlumbingItemList, [&](const PlumbingItem& piece) {
    Picture(piece.Image);
    Need(piece.Atrr >= bend && piece.Atrr <= all, "there is no such Atrr");
  });
  size_t fewest[] = {Cells, Cells};  // that a puzzle has, by kind
  Each(tables.PlumbingList, [&](const Plumbing& puzzle) {
    Need(puzzle.Maps.size() == Cells, "a puzzle has nine pieces");
    EachId(tables.PlumbingItemList, puzzle.Maps);
    for (const PipeKind kind : {bend, straight}) {
      const size_t count = std::ranges::count_if(puzzle.Maps, [&](int id) {
        const PlumbingItem* piece = tables.PlumbingItemList.Find(id);
        return piece && piece->Atrr == kind;
      });
      fewest[kind] = std::min(fewest[kind], count);
    }
  });

  Each(tables.LevelList, [&](const MergePlumbing::Level& level) {
    Need(&tables.LevelList[level.Id - 1] == &level, "levels are counted from 1");
    Rewards(level.Reward, level.Amount);
    Rewards(level.ExhibitionRewardIds, level.ExhibitionRewardCounts);
    for (const int id : level.Reward) Need(!ofEvent(id), "after the event its things are worth nothing");
    for (const int id : level.Map) {
      if (id > 0) Id(tables.PlumbingItemList, id);
    }
  });

  Each(tables.TaskItemsList, [&](const TaskItems& order) {
    Alike("Demands and Deamands_amount", order.Demands, order.Deamands_amount);
    Rewards(order.Reward, order.Reward_amount);
    size_t wanted[] = {0, 0, 0};
    for (const int id : order.Demands) {
      const MergePlumbing::MergeItem* item = tables.MergeItemList.Find(id);
      const bool isPipe = item && !item->IsDirty && item->Attr >= bend && item->Attr <= all;
      Need(isPipe, "it wants something that is no pipe");
      if (isPipe) ++wanted[item->Attr];
    }
    const bool fits = wanted[bend] <= fewest[bend] && wanted[straight] <= fewest[straight];
    Need(fits && order.Demands.size() <= Cells, "a puzzle may lack the slots for it");
  });
  int reached = 0;  // by the chains so far
  Each(tables.TaskGroupList, [&](const TaskGroup& chain) {
    Need(chain.StartTaskNum <= reached, "the chains before it hold too few orders to open it");
    Alike("Task_id and Task_weight", chain.Task_id, chain.Task_weight);
    for (const int kind : chain.Task_id) {
      const size_t orders = tables.TaskItemsList.FindAll(&TaskItems::Task_id, kind).size();
      Need(orders > 0, "there is no order of kind " + std::to_string(kind));
      reached += int(orders);
    }
  });
  Need(tables.TaskItemsList.empty() || !tables.PlumbingList.empty(), "the orders need a puzzle");
}

}  // namespace larkmoor
