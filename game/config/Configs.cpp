#include "game/config/Configs.h"

#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/LocaleConfigManager.h"
#include "game/config/TaskConfigManager.h"
#include "game/config/remote/ChangeableConfig.h"
#include "game/config/remote/RemoteFiles.h"
#include "game/sdk/core/MaskWord.h"

namespace larkmoor {

void InitConfigs() {
  HotelConfigManager::Instance().CurMapCfg();
  GameConfigManager::Instance();
  TaskConfigManager::Instance();
  EpicTaskConfigManager::Instance();
  LocaleConfigManager::Instance().TextsOf("en");
  MaskWord::SetWords(HotelConfigManager::Instance().GetMaskWords());
}

void ReloadConfigs() {
  const auto& values = ChangeableConfig::Instance().All();
  RemoteFiles::Adopt({values.begin(), values.end()}, [] {
    HotelConfigManager::Instance().ClearMapConfigs();
    for (ConfigModule* module : ConfigModule::All()) module->InitConfig();
    LocaleConfigManager::Instance().Forget();
  });
  InitConfigs();
}

}  // namespace larkmoor
