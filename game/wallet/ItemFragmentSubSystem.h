#pragma once
#include <optional>
#include <vector>

#include "game/config/GlobalTables.h"
#include "game/config/ItemData.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

namespace ResourceId {
inline constexpr int fragment_super_serve = 1001, fragment_double_price = 1002, fragment_instant_cook = 1003,
                     fragment_combo_twister = 1004;
inline constexpr int fragment_box = 1005;  // never kept: it turns into fragments as it is given
}  // namespace ResourceId

// Fragments are items of the wallet, of which so many make one booster.
class ItemFragmentSubSystem : public Manager<ItemFragmentSubSystem> {
 public:
  void ReLoadConfig();

  static bool IsFragment(int id) { return ItemOf(id) != 0; }
  static int ItemOf(int fragmentId);  // that it makes; 0 for what is no fragment
  static bool WillRandomFragment(const ItemData& item) { return item.id == ResourceId::fragment_box; }
  // Boxes become as many fragments of one kind, or none if there is nothing to draw. Anything else stays what it is.
  ItemData Random(const ItemData& item) const;

  int GetFragment2ItemCost(int id) const;
  bool CosumeFragment2Item(int id) const;                          // whether the player has enough; spends nothing
  std::optional<ItemData> Fragment2Item(int id, int count) const;  // one item, whatever is over
  std::optional<ItemData> Compose(int id, const ItemChangeReasonArgs& reason);  // spends them, and gives that item

  void InitImmediately() override { ReLoadConfig(); }

 private:
  std::vector<TableFragment> rows_;
};

// Fragments of a kind as one entry, where the first of them stood.
std::vector<ItemData> CombineFragments(const std::vector<ItemData>& items);

}  // namespace larkmoor
