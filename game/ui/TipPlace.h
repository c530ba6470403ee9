#pragma once
#include "game/core/Manager.h"
#include "game/ui/UIWindowLayer.h"

namespace larkmoor {

// Puts a bubble beside a part of some window, and moves its box back onto the screen if it hangs over the edge. The
// tail, if there is one, stays where it points.
void PlaceTip(const Ref<SceneObject>& bubble, const Ref<SceneObject>& box, const Ref<SceneObject>& tail,
              const Ref<SceneObject>& part, Vec2 offset);

// In front of the window that the part belongs to.
UIWindowLayer LayerAbove(const Ref<SceneObject>& part);

}  // namespace larkmoor
