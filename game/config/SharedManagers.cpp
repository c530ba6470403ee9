// Here once, or every file that reads a table would compile all the others of its module.
#include "game/config/ActivityTables.h"
#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TaskConfigManager.h"
#include "game/config/WorldConfigManager.h"

namespace larkmoor {

RavadIvodConfigManager::RavadIvodConfigManager() : ConfigManager("Configs/Module/ravadivod", "game") {}
RavadIvodConfigManager::~RavadIvodConfigManager() = default;
GameConfigManager::GameConfigManager() : ConfigManager("Configs/MergeConfigs/merge") {}
GameConfigManager::~GameConfigManager() = default;
WorldConfigManager::WorldConfigManager() : ConfigManager("Configs/WorldConfig/world", "world") {}
WorldConfigManager::~WorldConfigManager() = default;
TaskConfigManager::TaskConfigManager() : ConfigManager("Configs/MergeConfigs/task") {}
TaskConfigManager::~TaskConfigManager() = default;
EpicTaskConfigManager::EpicTaskConfigManager() : ConfigManager("Configs/Module/epictask") {}
EpicTaskConfigManager::~EpicTaskConfigManager() = default;
ActivityConfigManager::ActivityConfigManager() : ConfigManager("Configs/Module/activity") {}
ActivityConfigManager::~ActivityConfigManager() = default;

}  // namespace larkmoor
