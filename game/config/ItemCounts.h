#pragma once
#include <algorithm>
#include <vector>

#include "game/config/ItemData.h"

namespace larkmoor {

// Each item once, in the order of the table that names them.
using ItemCounts = std::vector<ItemData>;

// From two columns side by side. The last count of an item holds; an item without one is left out.
inline ItemCounts PairItemCounts(const std::vector<int>& ids, const std::vector<int>& counts) {
  ItemCounts items;
  for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i) {
    const auto same = std::find_if(items.begin(), items.end(), [&](const ItemData& item) { return item.id == ids[i]; });
    if (same == items.end()) {
      items.push_back({ids[i], counts[i]});
    } else {
      same->count = counts[i];
    }
  }
  return items;
}

}  // namespace larkmoor
