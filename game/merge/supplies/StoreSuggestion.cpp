/*
 * Looks for a store offer that can be merged towards an item the current orders lack. Find
 * collects the lacking items, then puts two lists of obtainable offers through Best: those for
 * videos, and the daily shop's if the first gives nothing.
 */
#include "game/merge/supplies/StoreSuggestion.h"

#include "game/config/MergeTables.h"
#include "game/config/TaskItemConfig.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/StorageStore.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor {
namespace {

std::vector<int> MissingItems() {
  std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  std::vector<int> missing;
  for (int taskId : TaskManager::Instance().GetCurTasks()) {
    const TaskItemConfig* task = TaskManager::Instance().GetTaskConfig(taskId);
    if (!task) continue;
    for (const auto& [id, count] : task->Demands) {
      // An item that isn't on the board counts as 0. Orders are compared one by one, so two that
      // want one piece each are both satisfied by a single piece.
      if (onBoard[id] < count) missing.push_back(id);
    }
  }
  return missing;
}

}  // namespace

int StoreSuggestion::Best(const std::vector<int>& offers, const std::vector<int>& needed) {
  // Level decides and Flashsall_power breaks ties: level 4 with power 1 beats level 3 with power
  // 9. At equal rank the earlier offer stays.
  const auto rank = [](const MergeItem* item) { return std::pair(item->Level, item->Flashsall_power); };
  const MergeItem* best = nullptr;
  for (int id : offers) {
    const MergeItem* offer = MergeConfigManager::GetItemConfig(id);
    if (!offer || (best && rank(offer) <= rank(best))) continue;
    for (int neededId : needed) {
      const MergeItem* goal = MergeConfigManager::GetItemConfig(neededId);
      // Merging only raises the level, so for a needed level 5 an offer of level 3 in the same
      // line will do and one of level 6 won't.
      if (goal && goal->In_ine == offer->In_ine && goal->Level >= offer->Level) best = offer;
    }
  }
  return best ? best->Id : NoItem;
}

StoreSuggestion StoreSuggestion::Find() {
  StoreModel& store = StoreModel::Instance();
  const std::vector<int> needed = MissingItems();

  std::vector<int> forVideos;
  for (const auto& [position, id] : store.GetAdStoreItems()) {
    if (store.GetAdStoreItemLefyBuyCount(position, id) > 0) forVideos.push_back(id);
  }
  if (const int id = Best(forVideos, needed); id != NoItem) return {Ad, id};

  std::vector<int> onSale;
  const auto& slots = store.GetDailyShopItems().items;
  for (int slot = 0; slot < int(slots.Count()); ++slot) {
    if (store.IsCanBuyDailyItem(slot)) onSale.push_back(slots[slot].itemId);
  }
  const int id = Best(onSale, needed);
  return {id == NoItem ? None : Flash, id};
}

}  // namespace larkmoor
