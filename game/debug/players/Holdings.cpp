#include "game/debug/players/Holdings.h"

#include <algorithm>
#include <set>

#include "game/config/ResourceId.h"
#include "game/core/Format.h"
#include "game/home/rooms/RoomData.h"
#include "game/merge/board/MergeTypes.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

// What each kind can buy. A kind that isn't named on the left is the player's for good.
const std::map<std::string_view, std::vector<std::string_view>> Trades = {
    {"energy", {"thing", "level"}},
    {"stars", {"places", "furniture"}},
    {"wands", {"furniture"}},
    {"tickets", {"furniture"}},
    {"presents", {"places", "furniture"}},
    {"coins", {"thing", "furniture", "places", "upgrades", "slots", "item"}},
    {"diamonds",
     {"thing", "furniture", "upgrades", "charges", "item", "coins", "energy", "outfits", "restock", "level",
      "presents"}},
    {"item", {"item", "level"}},
    // Each cook-off begins with an empty fridge.
    {"bags", {"food", "cookoff"}},
    {"food", {"points", "cookoff"}},
    {"points", {"cookoff"}},
    {"eggs", {"showpieces"}},
    {"thing", {"thing", "orders", "coins", "energy", "diamonds", "experience", "charges", "time", "filling"}},
};
// These are used up or run out.
const std::set<std::string_view> Passing = {"charges", "time", "outfits", "restock", "filling", "run"};

constexpr int64_t MoreThanALevelTakes = 1'000'000;
constexpr int64_t FarAhead = int64_t(1) << 40;  // seconds since 1970

std::string_view KindOf(std::string_view holding) { return holding.substr(0, holding.find(' ')); }

// `of` names the run of an event whose board it is.
void AddBoard(const StorageMergeBoard& board, Holdings& all, const std::string& of = {}) {
  const auto thing = [&](int id) { return of.empty() ? Format("thing {0}", id) : Format("thing {0} {1}", id, of); };
  for (const StorageMergeItem& item : board.items) {
    const auto status = MergeItemStatus(*item.state);
    if (item.id < 1 || (status != MergeItemStatus::open && status != MergeItemStatus::time)) continue;
    ++all[thing(item.id)];
    for (const auto [id, count] : item.inItems) all["filling"] += count;
    const bool awake = status == MergeItemStatus::open && item.activeTime == 0;
    all["charges"] += item.storeMax - item.productCount + int(item.productItems.Count()) + awake;
    // A time skip moves the beginning of the longest wait back.
    if (item.productTime != 0) all["time"] = std::max(all["time"], FarAhead - int64_t(item.productTime));
  }
  for (const auto* place : {&board.bags, &board.vipBags, &board.rewards}) {
    for (const StorageMergeItem& item : *place) ++all[thing(item.id)];
  }
  all["slots"] += board.bagCapacity;
}

// What an event has brought goes with its run, when the next one begins.
void AddEvents(const StorageHotelActivity& events, Holdings& all) {
  for (const auto [run, board] : events.activityBoard) {
    all["run " + run] = 1;
    all["orders " + run] = board.finishTaskCount;
    AddBoard(board, all, run);
  }
  for (const auto [run, level] : events.activityLevel)
    all["experience " + run] = level.level * MoreThanALevelTakes + level.exp;
  for (const auto [run, hunt] : events.activityEaster) {
    all["eggs " + run] = hunt.easterEeg;
    all["showpieces " + run] = int(hunt.boughtCollections.Count());
  }
}

void AddRoom(const StorageRoom& room, Holdings& all) {
  all["places"] += room.alreadyClean;
  for (const auto [id, node] : room.nodes) {
    all["places"] += NodeStatus(*node.status) >= NodeStatus::Own;
    for (const StorageItem& item : node.items) all["furniture"] += ItemStatus(*item.status) > ItemStatus::UnBuy;
  }
}

void AddKitchen(const StorageMarchCooking2022& kitchen, Holdings& all) {
  all["cookoff"] = int64_t(kitchen.activityStartTime);
  all["bags"] = kitchen.foodBag;
  all["points"] = kitchen.rankData.playerScore;
  for (const auto [id, count] : kitchen.foodList) all[Format("food {0}", id)] = count;
}

Holdings Difference(const Holdings& before, Holdings after) {
  for (const auto& [name, count] : before) after[name] -= count;
  std::erase_if(after, [](const auto& change) { return change.second == 0; });
  return after;
}

}  // namespace

Holdings HoldingsInSave() {
  const StorageHotel& save = HotelSave();
  Holdings all = {{"energy", save.energyData.GetValue()},
                  {"stars", save.starData.GetValue()},
                  {"wands", save.magicWandData.GetValue()},
                  {"diamonds", save.diamondData.GetValue()},
                  {"experience", save.experence.level * MoreThanALevelTakes + save.experence.exp},
                  {"restock", save.flashSale.refreshCount_diamonds},
                  {"wins", save.maxLevel},
                  {"orders great", save.epicTask.constantFinishTasks.Count()}};
  for (const auto [world, coins] : save.coinData) all[Format("coins {0}", world)] = coins.GetValue();
  for (const auto [id, count] : save.itemData) {
    constexpr int Blossoms = 153;
    const bool present = id == ResourceId::EasterEgg || id == Blossoms;
    const char* kind = present ? "presents {0}" : "item {0}";
    all[id == ResourceId::ExhibitionCoin ? "tickets" : Format(kind, id)] = count;
  }
  for (const auto [id, board] : save.mergeBoards) AddBoard(board, all);
  AddEvents(save.hotelActivityData, all);
  for (const auto [id, group] : save.taskGroups) all["orders"] += int(group.completedTasks.Count());
  for (const auto [id, room] : HomeSave().rooms) AddRoom(room, all);
  for (const auto [run, kitchen] : save.hotelActivityData.activityMarchCooking2022) AddKitchen(kitchen, all);
  for (const StorageFashionItem& outfit : save.fashionData.fashions) all["outfits"] += outfit.timestamp != 0;
  for (const StorageMap& map : save.maps) {
    for (const auto& upgrade : map.upgrades) all["upgrades"] += 2 * upgrade.level + (upgrade.lasttime != 0);  // begun
  }
  return Difference({}, std::move(all));
}

std::string Unrewarded(const Holdings& before, const Holdings& after, bool inLevel) {
  const Holdings changes = Difference(before, after);
  std::set<std::string_view> gained;
  if (inLevel) gained.insert("level");
  for (const auto& [name, change] : changes) {
    if (change > 0) gained.insert(KindOf(name));
  }
  const auto wentWithRun = [&](std::string_view name) {
    const auto run = changes.find("run " + std::string(name.substr(name.rfind(' ') + 1)));
    return run != changes.end() && run->second < 0;
  };
  for (const auto& [name, change] : changes) {
    if (wentWithRun(name)) continue;
    if (change > 0 || Passing.contains(KindOf(name))) continue;
    const auto trade = Trades.find(KindOf(name));
    if (trade == Trades.end() || std::ranges::none_of(trade->second, [&](auto kind) { return gained.contains(kind); }))
      return name;
  }
  return {};
}

std::string Changes(const Holdings& before, const Holdings& after) {
  std::string text;
  for (const auto& [name, change] : Difference(before, after)) text += Format(" [{0} {1}]", name, change);
  return text;
}

}  // namespace larkmoor
