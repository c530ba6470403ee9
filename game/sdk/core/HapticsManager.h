#pragma once
#include "engine/platform/Device.h"

namespace larkmoor {

enum class HapticTypes { Selection, Success, Warning, Failure, Light, Medium, Heavy, None };

// Short vibrations that answer a touch. None of the devices that the game runs on can vibrate so far; screens hide
// their switch while Avaiable says no.
class HapticsManager {
 public:
  static constexpr bool Avaiable() { return engine::Device::CanVibrate(); }
  static inline bool Active = false;  // the player's switch
  static void Haptics(HapticTypes) {}
};

}  // namespace larkmoor
