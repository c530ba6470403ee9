#include "game/debug/players/Holdings.h"

#include <algorithm>
#include <set>

#include "game/config/ResourceId.h"
#include "game/core/Format.h"
#include "game/home/rooms/RoomData.h"
#include "game/merge/board/MergeTypes.h"
#include "game/rewards/OwedPrize.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageActivityPiggyBank.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageLevelActivities.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"

namespace larkmoor {
namespace {

// What each kind can buy. A kind that isn't named on the left is the player's for good.
const std::map<std::string_view, std::vector<std::string_view>> Trades = {
    {"energy", {"thing", "level"}},
    {"stars", {"places", "furniture"}},
    {"wands", {"furniture"}},
    {"tickets", {"furniture"}},
    {"presents", {"places", "furniture"}},
    {"coins", {"thing", "furniture", "places", "upgrades", "slots", "item", "charges"}},
    {"diamonds",
     {"thing", "furniture", "places", "upgrades", "charges", "item", "coins", "energy", "outfits", "restock", "level",
      "presents"}},
    {"item", {"item", "level"}},
    {"batter", {"bags", "food"}},
    {"bags", {"food"}},
    {"food", {"points"}},
    {"piggy", {"diamonds"}},
    {"streak", {"level"}},
    {"owed", {"energy", "endless", "diamonds", "coins", "item", "thing", "tickets", "furniture"}},
    {"eggs", {"showpieces"}},
    {"thing", {"thing", "orders", "coins", "energy", "diamonds", "experience", "charges", "time", "filling"}},
};
// These are used up or run out.
const std::set<std::string_view> Passing = {"charges", "time",     "outfits", "restock", "filling",
                                            "run",     "purchase", "treats",  "paid",    "endless"};

// For which events pay prizes.
constexpr std::string_view EventReasons[] = {
    "Synthesistask", "RewardCenter", "CookingRace", "Speedrun",       "MergeEasterGain",
    "Plumbing",      "Ranklist",     "WinStreak",   "ActivityReward", "GameEventEasterdayRewards"};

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
    // A time skip moves the beginnings of all waits back.
    for (const uint64_t began : {*item.productTime, *item.inCdTime, *item.activeTime})
      if (began != 0) all["time"] += FarAhead - int64_t(began);
  }
  for (const auto* place : {&board.bags, &board.vipBags, &board.rewards}) {
    for (const StorageMergeItem& item : *place) ++all[thing(item.id)];
  }
  all["slots"] += board.bagCapacity;
}

// What an event has brought goes with its run, long after its end.
template <class Runs, class Count>
void AddRuns(const Runs& runs, Holdings& all, Count count) {
  for (const auto [key, run] : runs) {
    ++all["run " + key];
    const Holdings counted = count(run);
    for (const auto& [name, amount] : counted) all[Format("{0} {1}", name, key)] += amount;
  }
}

Holdings CountPass(const StorageBattlePassActivity& pass) { return {{"pass", pass.totalCoins}}; }

Holdings CountKitchen(const StorageMarchCooking2022& kitchen) {
  Holdings all = {{"batter", kitchen.mergeCount + kitchen.mergeCountAfter + kitchen.mergeCountAfterUI},
                  {"bags", kitchen.foodBag},
                  {"points", kitchen.rankData.playerScore}};
  for (const auto [id, count] : kitchen.foodList) all[Format("food {0}", id)] = count;
  return all;
}

Holdings CountRush(const StorageLevelRushActivity& rush) {
  Holdings all;
  for (const StorageLevelRushActivityData& dish : rush.data) all["dishes"] += dish.getNum;
  return all;
}

Holdings CountPiggy(const StorageActivityPiggyBank& piggy) {
  Holdings all;
  for (const auto [id, bank] : piggy.allPiggyBankData) all["piggy"] += bank.diamondAccumulateData;
  return all;
}

void AddEvents(const StorageHotelActivity& events, Holdings& all) {
  for (const auto [run, board] : events.activityBoard) {
    ++all["run " + run];
    all["orders " + run] = board.finishTaskCount;
    AddBoard(board, all, run);
  }
  AddRuns(events.activityLevel, all, [](const StorageExp& level) {
    return Holdings{{"experience", level.level * MoreThanALevelTakes + level.exp}};
  });
  AddRuns(events.activityEaster, all, [](const StorageActivityEaster& hunt) {
    return Holdings{{"showpieces", int64_t(hunt.boughtCollections.Count())}};
  });
  for (const auto [run, hunt] : events.activityEaster) all["eggs"] += hunt.easterEeg;  // the next hunt takes them over
  AddRuns(events.activityMarchCooking2022, all, CountKitchen);
  AddRuns(events.activitySynthesisTask, all, [](const StorageActivitySynthesisTask& feast) {
    return Holdings{{"merges", feast.mergeAllCount}};
  });
  AddRuns(events.activityPiggyBank, all, CountPiggy);
  AddRuns(events.activityLevelRush, all, CountRush);
  AddRuns(events.activityBattlePass, all, CountPass);
  AddRuns(events.activitySakura, all, [](const StorageSakura& season) { return CountPass(season.battlepass); });
  AddRuns(events.activityWinStreak, all, [](const StorageActivityWinStreak& streak) {
    return Holdings{{"streak", streak.winLevelContinuousAmount}};
  });
  AddRuns(events.activitySpeedRace, all, [](const StorageSpeedRaceActivity& race) {
    return Holdings{{"laps", race.playerCompeleteCount}};
  });
  AddRuns(events.activityRankList, all, [](const StorageRank& cup) {
    return Holdings{{"cup", cup.rankListBaseID * MoreThanALevelTakes + cup.playerLastScore}};
  });
}

void AddRoom(const StorageRoom& room, Holdings& all) {
  all["places"] += room.alreadyClean;
  for (const auto [id, node] : room.nodes) {
    all["places"] += NodeStatus(*node.status) >= NodeStatus::Own;
    for (const StorageItem& item : node.items) all["furniture"] += ItemStatus(*item.status) > ItemStatus::UnBuy;
  }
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
                  {"endless energy", save.unlimitEnergyEndUTCTimeInSeconds},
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
  for (const auto [kind, end] : save.infinityBoosts) all[Format("endless {0}", kind)] = end;
  for (const auto [id, board] : save.mergeBoards) AddBoard(board, all);
  AddEvents(*save.hotelActivityData, all);
  for (const auto [id, group] : save.taskGroups) all["orders"] += int(group.completedTasks.Count());
  for (const auto [id, room] : HomeSave().rooms) AddRoom(room, all);
  if (const auto& bought = save.grantedPurchases; !bought.Empty()) all["purchase " + bought[bought.Count() - 1]] = 1;
  for (const auto [id, owed] : save.rewardSendCenter) {
    for (const OwedPrize& prize : OwedPrize::AllOf(id)) ++all[(prize.ItemsIfLate().empty() ? "treats " : "owed ") + id];
    for (const auto [name, prize] : owed.prizes) all["paid " + id] += !OwedPrize{id, owed.eventType, name};
  }
  for (const StorageFashionItem& outfit : save.fashionData.fashions)
    all["outfits"] += outfit.timestamp < 0 ? FarAhead : *outfit.timestamp;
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

bool IsPrize(std::string_view reward) {
  return std::ranges::count(EventReasons, reward.substr(0, reward.find(' '))) > 0;
}

bool NotesPrize(const Holdings& before, const Holdings& after) {
  return std::ranges::any_of(Difference(before, after), [](const auto& change) {
    const std::string_view kind = KindOf(change.first);
    return change.second < 0 ? kind == "owed" || kind == "treats"
                             : kind == "paid" || kind == "orders" || kind == "showpieces" || kind == "purchase";
  });
}

std::vector<std::string> RunsOnlyIn(const Holdings& these, const Holdings& others) {
  std::vector<std::string> runs;
  for (const auto& [name, count] : these) {
    if (KindOf(name) == "run" && !others.contains(name)) runs.push_back(name.substr(name.find(' ') + 1));
  }
  return runs;
}

std::string Changes(const Holdings& before, const Holdings& after) {
  std::string text;
  for (const auto& [name, change] : Difference(before, after)) text += Format(" [{0} {1}]", name, change);
  return text;
}

}  // namespace larkmoor
