#pragma once
#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

// What an event has counted on the merge board comes home with the player: "+35" flies from the middle of the screen to
// the event's place there, behind any window that opens meanwhile. `then` is called exactly once, also if that place is
// gone.
void FlyMerges(int count, SpritePtr icon, const Ref<SceneObject>& goal, Callback<> then);

}  // namespace larkmoor
