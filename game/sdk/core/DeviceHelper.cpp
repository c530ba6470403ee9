#include "game/sdk/core/DeviceHelper.h"

#include <sys/utsname.h>

#include "engine/core/World.h"
#include "engine/platform/Device.h"
#include "engine/render/DrawList.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor::DeviceHelper {

uint64_t CurrentTimeMillis() { return GameClock().DeviceTime(); }

std::string GetDeviceId() {
  StorageManager& storage = StorageManager::Instance();
  if (!storage.Inited()) return Device::Id();
  auto& kept = storage.GetStorage<StorageCommon>().deviceId;
  if (kept->empty()) kept = Device::Id();
  return kept;
}

std::string GetAppVersion() { return Device::AppVersion(); }
std::string GetUserAgent() { return "Larkmoor/" + std::string(NameOf(GetPlatform())) + "/" + GetAppVersion(); }
std::string GetDeviceModel() { return Device::Model(); }
std::string GetDeviceType() { return "desktop"; }
int64_t GetTotalMemory() { return Device::MemoryMegabytes(); }
std::string GetLanguage() { return Device::Language(); }
std::string GetResolution() { return Device::Resolution(); }

std::string GetOSName() {
  utsname system;
  return uname(&system) == 0 ? std::string(system.sysname) + " " + system.release : "Unknown";
}

NetworkStatus GetNetworkStatus() {
  switch (Device::Network()) {
    case Reachability::None:
      return NetworkStatus::NoNetwork;
    case Reachability::Mobile:
      return NetworkStatus::Cellular;
    case Reachability::Local:
      return NetworkStatus::Wifi;
  }
  return NetworkStatus::Unknown;
}

float GetScreenWHRate() { return CanvasArea.width / CanvasArea.height; }

}  // namespace larkmoor::DeviceHelper
