#pragma once
#include <map>
#include <optional>

#include "game/shop/store/RefreshHours.h"

namespace larkmoor {

enum class eAdReward;

// Merge items for videos. Each position, counted from 1, has an item and a placement of its own.
class AdStore {
 public:
  static std::map<int, int> GetAdStoreItems();  // by position; drawn anew if that is due
  static int GetAdStoreItemLefyBuyCount(int position, int itemId);
  static std::optional<eAdReward> PlacementOf(int position);
  static RefreshHours AdStoreHours();

  static void RvRefreshAdStore();  // new items, and all positions but the first can be taken afresh

 private:
  static void InitOrRefreshMasterAdStoreData(bool force);
};

}  // namespace larkmoor
