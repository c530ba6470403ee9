#pragma once
#include "game/config/ConfigModule.h"
#include "game/config/WorldTables.h"

namespace larkmoor {

class WorldConfigManager : public ConfigManager<WorldConfigManager> {
 public:
  WorldConfigManager();
  ~WorldConfigManager();

  ConfigTable<HotelWorldConfig> WorldsList{*this, "worlds"};
  ConfigTable<HotelWorldMapConfig> MapsList{*this, "maps"};
};

}  // namespace larkmoor
