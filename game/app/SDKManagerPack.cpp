#include "game/app/SDKManagerPack.h"

#include "game/app/NetworkSubSystem.h"
#include "game/sdk/analytics/PlaySessions.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/downloads/DownloadManager.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor {

void SDKManagerPack::Init() {
  ResourcesManager::Instance();                         // opens what was downloaded since the game was shipped
  DownloadManager::Instance().SetMaxDownloadsCount(1);  // what was asked for first is there soonest
  SDK::GetInstance().Initialize(false);
}

void SDKManagerPack::Start() {
  PlaySessions::Instance();
  if (!NetworkSubSystem::Instance().UseNetwork()) VersionManager::Instance().StartOfflineMode();
}

}  // namespace larkmoor
