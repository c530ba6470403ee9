#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

struct LevelRushConfig {
  RECORD(LevelRushConfig)
  FIELD(Id, int) = 0;
  FIELD(OpenType, std::vector<int>);  // as ActivityModel::CheckOpenType takes them
  FIELD(OpenTypeParam, std::vector<int>);
};

// A dish, and what has to be collected for it.
struct LevelRushTaskConfig {
  RECORD(LevelRushTaskConfig)
  FIELD(Id, int) = 0;
  FIELD(MaterialIcon, std::string);
  FIELD(Flower, std::string);      // its cell, a template in ui/EventLevelRush
  FIELD(FlowerName, std::string);  // key
  FIELD(TaskCollectionValue, int) = 0;
  FIELD(TaskBonus, std::vector<int>);
  FIELD(BonusNum, std::vector<int>);
  FIELD(CollectionValueInLevel, std::vector<int>);  // how many orders of a level bring it, in turn
  FIELD(TaskDuration, int) = 0;                     // seconds, from the moment its day begins
};

class LevelRushConfigManager : public ConfigManager<LevelRushConfigManager> {
 public:
  LevelRushConfigManager() : ConfigManager("Configs/Events/LevelRush/eventlevelrush") { GuardBy("LevelRush"); }
  ConfigTable<LevelRushConfig> LevelRushBaseList{*this, "levelrushbase"};  // the first row counts
  ConfigTable<LevelRushTaskConfig> LevelRushTaskList{*this, "levelrushtask"};
};

}  // namespace larkmoor
