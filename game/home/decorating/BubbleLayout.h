#pragma once
#include <vector>

#include "engine/core/Math.h"

namespace larkmoor {

// Places round bubbles of one diameter so that all lie within the area and none covers another. Each comes as near to
// where it wants to be as those before it allow.
std::vector<engine::Vec2> LayOutBubbles(const std::vector<engine::Vec2>& wanted, float diameter, engine::Rect area);

}  // namespace larkmoor
