#include "game/events/egg_hunt/EggHuntTables.h"

#include "game/config/GameConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(EggHunt) {
  const auto& tables = MergeEasterConfigManager::Instance();
  const auto& items = GameConfigManager::Instance().MergeItemList;

  Each(tables.MergeItemList, [&](const MergeEaster::MergeItem& egg) {
    Id(items, egg.Id);
    Alike("Require_item and Require_amount", egg.Require_item, egg.Require_amount);
    EachId(items, egg.Require_item);
    for (const int amount : egg.Require_amount) Need(amount > 0, "it needs at least one of each");
    Need(!egg.Require_item.empty() && !egg.Output.empty(), "it needs paint, and something that it becomes");
    EachId(items, egg.Output);
  });
  Each(tables.BoardGridList, [&](const BoardGrid& cell) {
    if (cell.ItemId != -1) Id(items, cell.ItemId);
  });

  std::map<int, int> openedBy;
  for (const MergeEaster::Task& order : tables.TaskList) {
    for (const int next : order.UnlockTasksStr) openedBy[next] += next != -1;
  }
  Each(tables.TaskList, [&](const MergeEaster::Task& order) {
    Text(order.Taskname_key);
    Alike("DemandsStr and Deamands_amount", order.DemandsStr, order.Deamands_amount);
    EachId(items, order.DemandsStr);
    Rewards(order.Reward, order.Reward_amount);
    for (const int next : order.UnlockTasksStr) {
      if (next != -1) Id(tables.TaskList, next);
    }
    const bool first = std::ranges::count(order.PreTasksStr, -1) > 0;
    Need(openedBy[order.Task_id] == (first ? 0 : 1), "exactly one other must open it, unless its PreTasksStr has -1");
  });
  Each(tables.CollectionList, [&](const MergeEaster::Collection& piece) {
    Goods(piece.Item);
    Need(piece.Price > 0, "it needs a Price");
  });
  Each(tables.TaskAwardsList, [&](const MergeEaster::TaskAwards& box) {
    Rewards(box.Awards, box.AwardsCount);
    Picture(box.Image);
  });
  Each(tables.RVList, [&](const MergeEaster::RV& bubble) {
    Alike("Reward_id and Power", bubble.Reward_id, bubble.Power);
    for (const int id : bubble.Reward_id) Goods(id);
    Need(bubble.Live_time > 0, "it needs a Live_time");
  });
}

}  // namespace larkmoor
