#include "game/wallet/ItemFragmentSubSystem.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/core/Format.h"
#include "game/core/WeightedSelection.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr struct {
  int fragment, booster;
} Makes[] = {{ResourceId::fragment_super_serve, 605},
             {ResourceId::fragment_double_price, 603},
             {ResourceId::fragment_instant_cook, 602},
             {ResourceId::fragment_combo_twister, 604}};

}  // namespace

void ItemFragmentSubSystem::ReLoadConfig() { rows_ = TableManager::GetTable<TableFragment>(); }

int ItemFragmentSubSystem::ItemOf(int fragmentId) {
  for (const auto [fragment, booster] : Makes) {
    if (fragment == fragmentId) return booster;
  }
  return 0;
}

ItemData ItemFragmentSubSystem::Random(const ItemData& item) const {
  if (!WillRandomFragment(item)) return item;
  const int drawn = WeightedSelectionIndex(rows_, [](const TableFragment& row) { return row.weight; });
  if (drawn < 0) Log::Warning("there are no fragments to draw");
  return drawn < 0 ? ItemData{item.id, 0} : ItemData{rows_[size_t(drawn)].id, item.count};
}

int ItemFragmentSubSystem::GetFragment2ItemCost(int id) const {
  const auto row = std::ranges::find(rows_, id, &TableFragment::id);
  if (row == rows_.end()) Log::Warning(Format("fragment {0} has no row", id));
  return row == rows_.end() ? 1 : std::max(row->compose, 1);
}

bool ItemFragmentSubSystem::CosumeFragment2Item(int id) const {
  return Fragment2Item(id, HotelItemModel::Instance().ItemNumber(id)).has_value();
}

std::optional<ItemData> ItemFragmentSubSystem::Fragment2Item(int id, int count) const {
  if (!IsFragment(id) || count < GetFragment2ItemCost(id)) return {};
  return ItemData{ItemOf(id), 1};
}

std::optional<ItemData> ItemFragmentSubSystem::Compose(int id, const ItemChangeReasonArgs& reason) {
  HotelItemModel& items = HotelItemModel::Instance();
  const auto made = Fragment2Item(id, items.ItemNumber(id));
  if (!made || !items.CostItem(id, GetFragment2ItemCost(id), reason)) return {};
  items.AddItem(made->id, made->count, reason);
  return made;
}

std::vector<ItemData> CombineFragments(const std::vector<ItemData>& items) {
  std::vector<ItemData> combined;
  for (const ItemData& item : items) {
    const auto same = std::ranges::find(combined, item.id, &ItemData::id);
    if (same != combined.end() && ItemFragmentSubSystem::IsFragment(item.id)) {
      same->count += item.count;
    } else {
      combined.push_back(item);
    }
  }
  return combined;
}

CHECK_TABLES(Fragments) {
  const auto& items = RavadIvodConfigManager::Instance().ItemsList;
  Each(HomeTable<TableFragment>(), [&](const TableFragment& row) {
    Id(items, row.id);
    Id(items, ItemFragmentSubSystem::ItemOf(row.id));
    Need(row.compose > 0, "it must take some fragments");
  });
}

}  // namespace larkmoor
