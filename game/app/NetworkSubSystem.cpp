#include "game/app/NetworkSubSystem.h"

#include "engine/platform/Device.h"
#include "game/core/RoutineManager.h"
#include "game/sdk/assets/VersionManager.h"

namespace larkmoor {

void NetworkSubSystem::Init() {
  useNetwork_ = Device::Network() != Reachability::None;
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
