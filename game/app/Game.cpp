#include "game/app/Game.h"

#include "game/app/NetworkSubSystem.h"
#include "game/app/SceneFsm.h"
#include "game/app/SetModel.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/RoutineManager.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

// They start in this order, and end in the opposite one.
constexpr struct {
  std::string_view group;
  void (SubSystemManager::*add)(std::string_view group);
} SubSystems[] = {
    {"Framework", &SubSystemManager::AddSubSystem<RoutineManager>},
    {"Gameplay", &SubSystemManager::AddSubSystem<NetworkSubSystem>},
};

}  // namespace

void Game::OnWake() {
  StorageManager::Instance().Init();
  ResourcesManager::Instance();  // opens what was downloaded since the game was shipped
  auto& locale = StorageManager::Instance().GetStorage<StorageCommon>().locale;
  locale = LocalizationManager::Instance().MatchLanguage(std::string(locale));
  SetModel::Instance().Init();
  GameInput().SetMultiTouch(false);
  for (const auto& [group, add] : SubSystems) (subSystems_.*add)(group);
}

void Game::OnPause(bool paused) {
  subSystems_.OnApplicationPause(paused);
  CommonEvent<bool>::DispatchEvent(Events::OnApplicationPause, paused);
}

void Game::OnLowMemory() { ResourcesManager::Instance().UnLoadAllCache(); }

bool Game::IsInHome() { return SceneFsm::Instance().GetCurrSceneType() == SceneType::Home; }
bool Game::IsInMap() { return SceneFsm::Instance().GetCurrSceneType() == SceneType::Chapter; }

}  // namespace larkmoor
