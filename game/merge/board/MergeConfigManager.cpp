/*
 * Answers questions about merge items from the rows of the loaded tables and keeps no state of its
 * own. An id turns into its row once, on becoming an Item, and the functions hand that on to each
 * other. The questions about producers build on one another: IsCanProductItem decides whether an
 * item gives anything, CostOf what it asks for, and the energy and time questions compare that
 * result.
 */
#include "game/merge/board/MergeConfigManager.h"

#include <algorithm>
#include <cstdlib>

#include "game/config/ConfigSprite.h"
#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/WeightedSelection.h"
#include "game/flow/UnlockManager.h"

namespace larkmoor::MergeConfigManager {
namespace {

// The values follow the first number of Output_cost, so their order must stay as it is.
enum class OutputCost { None, Energy, Time };

const GameConfigManager& Tables() { return GameConfigManager::Instance(); }

bool Holds(const std::vector<int>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }

// A cost other than None implies a row with at least two numbers in Output_cost, which lets
// GetEnergyCost read the second unchecked. A producer with {1, 3} costs 3 energy.
OutputCost CostOf(Item item) {
  return IsCanProductItem(item) && item.row->Output_cost.size() >= 2 ? OutputCost(item.row->Output_cost[0])
                                                                     : OutputCost::None;
}

}  // namespace

const MergeItem* GetItemConfig(int id) { return Tables().MergeItemList.Find(id); }

const MergeItem* GetLastLevelItemConfig(int id) {
  // The top item of a line has NoItem as its next level, so a search for NoItem would find such an
  // item instead of nothing.
  return id == NoItem ? nullptr : Tables().MergeItemList.Find(&MergeItem::Next_level, id);
}

const MergeItem* GetTopItem(MergeItemType type) {
  for (const MergeItem& row : Tables().MergeItemList) {
    if (GetItemType(&row) == type && IsMaxLevel(&row)) return &row;
  }
  return nullptr;
}

const MergeLine* GetMergeLine(Item item) { return item.row ? GetMergeLineByLine(item.row->In_ine) : nullptr; }
const MergeLine* GetMergeLineByLine(int lineId) { return Tables().MergeLineList.Find(lineId); }
const RvBag* GetRvBagConfigByIndex(int number) { return Tables().RvBagList.Find(number); }
int GetMaxRvBagCount() { return int(Tables().RvBagList.size()); }

MergeItemType GetItemType(Item item) { return MergeItemType(item.row ? item.row->Type : 0); }
BoardType GetBoard(Item item) {
  const MergeLine* line = GetMergeLine(item);
  return line ? BoardType(line->Board) : BoardType::defaultBoard;
}

int GetItemLevel(Item item) { return item.row ? item.row->Level : -1; }
bool IsMaxLevel(Item item) { return item.row && item.row->Next_level == NoItem; }
// Not the opposite of IsMaxLevel: an item whose next level has no row is neither at the top nor
// able to merge.
bool IsCanMergeItem(Item item) { return item.row && GetItemConfig(item.row->Next_level); }
bool IsOmnipoten(Item item) { return GetItemType(item) == MergeItemType::wildcard; }

bool IsCanOmnipoten(Item target) {
  using enum MergeItemType;
  const MergeItemType type = GetItemType(target);
  return type == item || type == energy || type == coin || type == diamonds || type == exp || type == timeSkip;
}

bool IsHaveGalleryAwards(Item item) {
  const MergeLine* line = GetMergeLine(item);
  // A line is found only through a row, so item.row needs no check of its own here.
  return line && !line->ExceptGallery && item.row->Gallery_award.size() == 2;
}

ActiveCostType GetActiveCostType(Item item) {
  // The type is taken from the row only when a second number stands beside it, since GetActiveCost
  // reads that one for any type but none.
  return ActiveCostType(item.row && item.row->Active_cost.size() >= 2 ? item.row->Active_cost[0] : 0);
}

int GetActiveCost(Item item) { return GetActiveCostType(item) == ActiveCostType::none ? 0 : item.row->Active_cost[1]; }

bool IsCanProductItem(Item item) {
  // A single 0 among the outputs is enough to make the item no producer.
  return item.row && item.row->Output_amount > 0 && !item.row->Output.empty() && !Holds(item.row->Output, 0);
}

bool IsEnergyProductItem(Item item) { return CostOf(item) == OutputCost::Energy; }
bool IsTimeProductItem(Item item) { return CostOf(item) == OutputCost::Time; }
bool IsStoreItem(Item item) { return item.row && item.row->Max_output_amount > 0; }
bool IsOneDeathProductItem(Item item) { return item.row && item.row->Onelife == 1; }

bool IsOpenRvSpeedUp(Item item) {
  return item.row && item.row->Rv_speedup && UnlockManager::IsOpen(UnlockManager::MergeUnlockType::RVUnlockLevel);
}

int GetEnergyCost(Item item) { return IsEnergyProductItem(item) ? std::max(item.row->Output_cost[1], 0) : 0; }

int GetSpeedUpPrice(Item item) {
  const size_t comma = item.row ? item.row->Cdspeed_cost.find(',') : std::string::npos;
  // The price is the number after the first comma: "2,15" gives 15. Text without a comma, without
  // a number behind it or with a negative one gives 0.
  return comma == std::string::npos ? 0 : std::max(std::atoi(item.row->Cdspeed_cost.c_str() + comma + 1), 0);
}

int GetOneOutput(Item item) {
  if (!item.row) return NoItem;
  const size_t drawn = WeightedSelectionIndex(item.row->Power, [](int weight) { return weight; });
  // The weight's place picks the output at the same place. Power may be longer than Output, so the
  // index is checked; a negative one would become a huge size_t and fail here too. An output
  // without a row also gives NoItem.
  return drawn < item.row->Output.size() && GetItemConfig(item.row->Output[drawn]) ? item.row->Output[drawn] : NoItem;
}

std::vector<const MergeItem*> GetProductParent(Item item) {
  std::vector<const MergeItem*> producers;
  const MergeLine* line = GetMergeLine(item);
  if (!line || line->Output.empty()) return producers;
  // The lowest id stands for the first item, whatever the order in the table: {102, 101, 103}
  // gives 101. Items that leave it behind through Out_death count as producers as well.
  const int first = *std::min_element(line->Output.begin(), line->Output.end());
  for (const MergeItem& row : Tables().MergeItemList) {
    if (Holds(row.Output, first) || row.Out_death == first) producers.push_back(&row);
  }
  return producers;
}

SpritePtr GetSprite(std::string_view name) { return ConfigSprite(name); }

// Merge items come first: an id found in both tables gets the picture of the merge item. An id in
// neither gives null.
SpritePtr GetItemSprite(int id) {
  if (const MergeItem* row = GetItemConfig(id)) return GetSprite(row->Image);
  const HotelItemConfig* resource = RavadIvodConfigManager::Instance().ItemsList.Find(id);
  return resource ? GetSprite(resource->ImageSmall) : nullptr;
}

}  // namespace larkmoor::MergeConfigManager
