#pragma once
#include <vector>

#include "engine/core/Math.h"

namespace larkmoor {

// Places round bubbles of one diameter so that all lie within the area and none covers another. Each comes near to
// where it wants to be.
std::vector<engine::Vec2> LayOutBubbles(const std::vector<engine::Vec2>& wanted, float diameter, engine::Rect area);

}  // namespace larkmoor
