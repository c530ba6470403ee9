#pragma once
#include "game/core/Registry.h"

namespace larkmoor {

class UIWindow;

// For windows below the features that want the screen to themselves. The home's HUD answers.
namespace HomeHud {

inline constinit Hook<void()> StepAside;
inline constinit Hook<void(UIWindow* closing)> ComeBack;

}  // namespace HomeHud

}  // namespace larkmoor
