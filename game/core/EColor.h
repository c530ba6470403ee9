#pragma once
#include "engine/core/Math.h"

namespace larkmoor::EColor {

inline constexpr engine::Color NOT_HAS_COINS = engine::Color::Hex(0xC63B35FF);  // a price that is too high

}  // namespace larkmoor::EColor
