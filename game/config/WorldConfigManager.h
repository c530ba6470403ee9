#pragma once
#include "game/config/ConfigModule.h"
#include "game/config/WorldTables.h"

namespace larkmoor {

class WorldConfigManager : public ConfigManager<WorldConfigManager> {
 public:
  WorldConfigManager() : ConfigManager("Configs/WorldConfig/world", "world") {}

  ConfigTable<HotelWorldConfig> WorldsList{*this, "worlds"};
  ConfigTable<HotelWorldMapConfig> MapsList{*this, "maps"};
};

}  // namespace larkmoor
