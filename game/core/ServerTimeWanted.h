#pragma once
#include "game/core/Registry.h"

namespace larkmoor {

inline constinit Hook<void()> ServerTimeWanted;  // somebody needs it, and the server hasn't told it yet

}  // namespace larkmoor
