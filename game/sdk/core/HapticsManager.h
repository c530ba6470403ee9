#pragma once
#include "engine/platform/GamePad.h"

namespace larkmoor {

enum class HapticTypes { Selection, Success, Warning, Failure, Light, Medium, Heavy, None };

// Short vibrations that answer a touch, felt by who holds a game pad. Screens hide their switch while Avaiable says no.
class HapticsManager {
 public:
  static bool Avaiable() { return engine::GamePad::CanVibrate(); }
  static inline bool Active = false;  // the player's switch
  static void Haptics(HapticTypes type);
};

}  // namespace larkmoor
