#pragma once
#include <deque>

#include "game/config/ConfigModule.h"
#include "game/config/MapTables.h"

namespace larkmoor {

struct HotelWorldMapConfig;

// The tables of one map, and all its levels.
class MapCfgSet : public ConfigModule {
 public:
  explicit MapCfgSet(const HotelWorldMapConfig& map);

  ConfigTable<HotelLevelConfig> HotelLevelConfigs{*this, "level"};  // as written; see AllHotelLevelConfigs
  ConfigTable<HotelLoopLevelConfig> HotelLoopLevelConfigs{*this, "looplevel"};
  ConfigTable<HotelTimelineConfig> HotelTimelineConfigs{*this, "hoteltimeline"};
  ConfigTable<DynamicDifficultyConfig> DynamicDifficultyConfigs{*this, "dynamicdifficulty"};
  ConfigTable<HotelUpgradeConfig> HotelUpgradeConfigs{*this, "upgrade"};
  ConfigTable<ToolsAreaConfig> ToolsAreaConfigs{*this, "toolsareaconfigs"};
  ConfigTable<ItemsConfig> ItemsConfigs{*this, "itemsconfigs"};
  ConfigTable<ResponseAreaConfig> ResponseAreaConfigs{*this, "responsearea"};
  ConfigTable<GuestGroupConfig> GuestGroupConfigs{*this, "guestgroup"};
  ConfigTable<KeepWinConfig> KeepWinConfigs{*this, "keepwin"};
  ConfigTable<SpecialGuestConfig> SpecialGuestConfigs{*this, "specialguest"};

  // Up to the map's LevelLimit, also those that come round again.
  std::deque<HotelLevelConfig> AllHotelLevelConfigs;

  int LoopLevelId(int number) const;   // which round a level number is in, counted as rows; 0 in the first
  int BaseLevelId(int levelId) const;  // the written level that it repeats, or itself

 private:
  void AddLevel(int number);

  const HotelWorldMapConfig& map_;
};

}  // namespace larkmoor
