#pragma once
#include <span>
#include <vector>

#include "engine/render/Shape.h"

namespace engine {

// Appends what lies inside `area` of a quad, as quads.
void ClipQuad(std::span<const Vertex, 4> quad, const Rect& area, std::vector<Vertex>& result);

}  // namespace engine
