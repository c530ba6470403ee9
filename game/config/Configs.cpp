#include "game/config/Configs.h"

#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/LocaleConfigManager.h"
#include "game/config/TaskConfigManager.h"

namespace larkmoor {

void InitConfigs() {
  HotelConfigManager::Instance().CurMapCfg();
  GameConfigManager::Instance();
  TaskConfigManager::Instance();
  EpicTaskConfigManager::Instance();
  LocaleConfigManager::Instance().TextsOf("en");
}

}  // namespace larkmoor
