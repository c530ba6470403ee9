/*
 * Checks each map's tables against one another and against the map's row in the world's table. For
 * each row it fetches the map's set with SetOf, which leaves the map being played as it is, and
 * then goes through the set table by table. Levels are checked as written, since the repeats are
 * derived from them.
 */
#include "game/config/MapTables.h"

#include <numeric>

#include "game/config/HotelConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/core/Format.h"

namespace larkmoor {

CHECK_TABLES(Maps) {
  HotelConfigManager& hotel = HotelConfigManager::Instance();
  for (const HotelWorldMapConfig& row : hotel.HotelWorldMapConfigs) {
    const MapCfgSet* set = hotel.SetOf(row.MapId);
    // A map without a set has no tables to check, and the others still get their turn.
    if (!set) continue;
    const MapCfgSet& map = *set;
    // MapCfgSet takes LevelCount as the end of the written levels and starts the repeats after it,
    // so a wrong count would drop levels or repeat the wrong ones.
    Need(std::ssize(map.HotelLevelConfigs) == row.LevelCount,
         Format("map {0} has {1} levels, but its LevelCount in world.json is {2}", row.MapId,
                map.HotelLevelConfigs.size(), row.LevelCount));
    Each(map.HotelLevelConfigs, [&](const HotelLevelConfig& level) {
      // The row's place decides its number, so levels can't be swapped or left out: row 3 of map 5
      // must be level 5003.
      const int number = int(place_.number), id = row.MapId * 1000 + number;
      Need(level.LevelId == id && level.LevelNumber == number,
           Format("in this row, LevelId must be {0} and LevelNumber {1}", id, number));
      const int orders = std::reduce(level.RoomOrderCount.begin(), level.RoomOrderCount.end());
      // RoomOrderCount [1, 2, 1] makes 4 orders, so GeneratorCount may be [4] or [3, 1], but not
      // [3].
      Need(std::reduce(level.GeneratorCount.begin(), level.GeneratorCount.end()) == orders,
           Format("GeneratorCount must add up to {0}, as RoomOrderCount does", orders));
      Rewards(level.Reward);
      Need(level.GuestCount > 0, "it needs guests: GuestCount");
      const auto guests = std::to_string(level.GuestCount);
      // This list and the next are read by guest, and MapCfgSet resizes both to the guest count of
      // a repeat.
      Need(level.GuestTimeline.size() == size_t(level.GuestCount), "GuestTimeline needs " + guests + " entries");
      Need(level.RoomOrderCount.size() == size_t(level.GuestCount), "RoomOrderCount needs " + guests + " entries");
      Need(level.GuestGroupFirst <= level.GuestCount, "GuestGroupFirst is more than all guests");
      // Groups, facilities and items are looked up in this map's own tables, so an id that only
      // another map has doesn't count.
      Weighted(map.GuestGroupConfigs, level.GuestTypeGroup, level.GuestTypeGroupWeight);
      Weighted(map.ToolsAreaConfigs, level.RoomType, level.RoomTypeWeight);
      Weighted(map.ItemsConfigs, level.RoomServiceItems, level.RoomServiceWeight);
      Weighted(map.ToolsAreaConfigs, level.SpecialServiceArea, level.SpecialServiceWeight);
      // The size is tested first, as the entries can't be read from a shorter list. Equal times
      // are refused, too.
      Need(level.RoomStayTime.size() == 2 && level.RoomStayTime[0] < level.RoomStayTime[1],
           "RoomStayTime must be [from, to], with some time between them");
      Alike("GeneratorCount and GeneratorCondition", level.GeneratorCount, level.GeneratorCondition);
      Alike("GeneratorCount and GeneratorTimeLimit", level.GeneratorCount, level.GeneratorTimeLimit);
      Alike("LoveProcessValue and LoveProcessReward", level.LoveProcessValue, level.LoveProcessReward);
    });
    Each(map.HotelLoopLevelConfigs, [&](const HotelLoopLevelConfig& level) {
      // All three are checked, even if the row's Chapter has fewer places to give them at.
      for (const std::string& reward : {level.Reward1, level.Reward2, level.Reward3}) Rewards(reward);
    });
    // Facilities and items share the upgrade table, and each needs its row of level 0 there, even
    // if it has no further levels. Level 1 alone is not enough.
    const auto firstLevel = [&](int id) {
      const auto row =
          std::find_if(map.HotelUpgradeConfigs.begin(), map.HotelUpgradeConfigs.end(),
                       [&](const HotelUpgradeConfig& upgrade) { return upgrade.ItemId == id && upgrade.Level == 0; });
      Need(row != map.HotelUpgradeConfigs.end(), "upgrade lacks level 0 of " + std::to_string(id));
    };
    Each(map.HotelUpgradeConfigs, [&](const HotelUpgradeConfig& upgrade) {
      Text(upgrade.Name);
      if (!upgrade.Desc.empty()) Text(upgrade.Desc);
      Picture(upgrade.Image);
      Picture(upgrade.ImageUI);
      for (const Ids& price : {upgrade.Cost, upgrade.Cost1, upgrade.Cost2}) {
        // An empty list means that this kind of price isn't asked. [100] is refused, as it would
        // leave two moods without a price.
        Need(price.empty() || price.size() == 3, "a price needs three numbers, one for each mood");
      }
    });
    Each(map.ToolsAreaConfigs, [&](const ToolsAreaConfig& facility) {
      firstLevel(facility.Id);
      Picture(facility.ServiceIcon);
      EachId(map.ItemsConfigs, facility.ItemNeed);
      EachId(map.ItemsConfigs, facility.Output);
      // The lists are read in pairs: each output goes with the facility at the same place in
      // RelateID.
      Alike("Output and RelateID", facility.Output, facility.RelateID);
      EachId(map.ToolsAreaConfigs, facility.RelateID);
    });
    Each(map.ItemsConfigs, [&](const ItemsConfig& item) {
      firstLevel(item.Id);
      Text(item.Name);
    });
    Each(map.ResponseAreaConfigs, [&](const ResponseAreaConfig& area) {
      Id(map.ToolsAreaConfigs, area.ToolID);
      // 0 stands for no other area; any other value must be a row of this same table.
      if (area.ToolSource) Id(map.ResponseAreaConfigs, area.ToolSource);
      if (area.DependOnArea) Id(map.ResponseAreaConfigs, area.DependOnArea);
    });
    Each(map.GuestGroupConfigs, [&](const GuestGroupConfig& group) {
      // The moods are the same three that the upgrade prices have.
      Need(group.Patience.size() == 3, "Patience needs a time for each mood");
      Need(!group.AvatarGroup.empty(), "AvatarGroup is empty");
      for (const std::string& who : group.AvatarGroup) Figure(who);
    });
    Each(map.DynamicDifficultyConfigs,
         [&](const DynamicDifficultyConfig& band) { Range("FailRange", band.FailRange); });
    Each(map.SpecialGuestConfigs, [&](const SpecialGuestConfig& guest) {
      // Only written levels are in this table, so the id of a repeat is refused.
      Id(map.HotelLevelConfigs, guest.LevelId);
      Id(map.GuestGroupConfigs, guest.GuestGroup);
      // One list of weights serves both kinds of order: 2 items and 1 service need 3 entries.
      Need(guest.ItemsWeight.size() == guest.OrderItems.size() + guest.OrderService.size(),
           "ItemsWeight needs an entry for each item and service");
    });
    Each(map.KeepWinConfigs, [&](const KeepWinConfig& level) {
      // As with special guests, a winning streak's reward can be tied only to a written level.
      Id(map.HotelLevelConfigs, level.LevelId);
      Rewards(level.Reward, level.RewardCount);
    });
  }
}

}  // namespace larkmoor
