#include "game/app/NetworkSubSystem.h"

#include "game/core/RoutineManager.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/network/APIManager.h"

namespace larkmoor {

void NetworkSubSystem::Init() {
  useNetwork_ = APIManager::Instance().HasNetwork();
  if (useNetwork_) return;
  Log::Info("there is no network: the game starts offline");
  VersionManager::Instance().StartOfflineMode();
  RoutineManager::Instance().StartRoutine(WaitForNetwork());
}

Routine NetworkSubSystem::WaitForNetwork() {
  co_await Until{[] { return !VersionManager::Instance().OfflineMode; }};
  useNetwork_ = true;
  VersionManager::Instance().LoadVersionFile();
}

}  // namespace larkmoor
