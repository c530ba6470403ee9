#pragma once
#include <string>

#include "engine/platform/Device.h"

namespace larkmoor {

// What a phone's system would answer. Nothing of the social network's app is here, so callers take their other way.
namespace TorvelNativeBridge {

inline int GetVersionCode() { return engine::Device::VersionCode(); }
inline std::string GetVersionName() { return engine::Device::AppVersion(); }
inline std::string getDeivceId() { return engine::Device::Id(); }

constexpr bool IsFacebookInstalled() { return false; }

}  // namespace TorvelNativeBridge

}  // namespace larkmoor
