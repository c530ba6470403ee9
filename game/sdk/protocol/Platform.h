#pragma once
#include "engine/types/Record.h"

namespace larkmoor {

// As the server numbers them.
ENUM(Platform, Ios, Facebook, Amazon, Google, Wp8, Editor)

}  // namespace larkmoor
