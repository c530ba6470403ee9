#pragma once
#include <cstdint>
#include <string>

#include "game/sdk/protocol/Platform.h"

namespace larkmoor {

ENUM(NetworkStatus, Unknown, NoNetwork, Cellular, Wifi)

// The device as the server and the statistics know it.
namespace DeviceHelper {

uint64_t CurrentTimeMillis();  // since 1970, UTC
std::string GetDeviceId();     // kept in the save game, so it moves with that to another device

std::string GetAppVersion();
std::string GetUserAgent();
constexpr Platform GetPlatform() { return Platform::Google; }  // the servers know no desktop

std::string GetDeviceModel();
std::string GetDeviceType();
int64_t GetTotalMemory();  // megabytes
std::string GetOSName();
inline std::string GetOSVersion() { return GetOSName(); }
std::string GetLanguage();  // "English"
std::string GetResolution();
inline std::string GetLocalIp() { return "0.0.0.0"; }
NetworkStatus GetNetworkStatus();

float GetScreenWHRate();
constexpr bool IsFullScreenIOS() { return false; }

}  // namespace DeviceHelper

}  // namespace larkmoor
