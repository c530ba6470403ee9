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

std::string GetLanguage() {
  static constexpr std::string_view names =
      " af=Afrikaans ar=Arabic be=Belarusian bg=Bulgarian bs=SerboCroatian ca=Catalan cs=Czech da=Danish de=German"
      " el=Greek en=English es=Spanish et=Estonian eu=Basque fi=Finnish fo=Faroese fr=French he=Hebrew hr=SerboCroatian"
      " hu=Hungarian id=Indonesian is=Icelandic it=Italian ja=Japanese ko=Korean lt=Lithuanian lv=Latvian nb=Norwegian"
      " nl=Dutch nn=Norwegian no=Norwegian pl=Polish pt=Portuguese ro=Romanian ru=Russian sk=Slovak sl=Slovenian"
      " sr=SerboCroatian sv=Swedish th=Thai tr=Turkish uk=Ukrainian vi=Vietnamese zh-HK=ChineseTraditional"
      " zh-TW=ChineseTraditional zh=ChineseSimplified ";
  const std::string code = Device::Language();  // "en-GB"
  for (const std::string& each : {code, code.substr(0, code.find('-'))}) {
    if (const size_t found = names.find(" " + each + "="); found != names.npos) {
      const size_t name = found + each.size() + 2;
      return std::string(names.substr(name, names.find(' ', name) - name));
    }
  }
  return "Unknown";
}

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
