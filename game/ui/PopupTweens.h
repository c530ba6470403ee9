#pragma once
#include "engine/animation/Tween.h"
#include "game/core/Manager.h"

namespace larkmoor::CommonUtils {

// How popups come and go: the part that holds all they show springs open, and pulses once before it closes. `fade` lets
// all around it vanish meanwhile. `then` is called exactly once, also if that part is gone by then: a window's callback
// may well be what closes it. A window counts as closing while its part does that.
Tween TweenOpen(const Ref<SceneObject>& part, Callback<> then = {});
Tween TweenClose(const Ref<SceneObject>& part, Callback<> then = {}, bool fade = false);

// The small jump of something that was tapped. `tagged` makes all that is shown from there down jump that has the tag
// GameCommonConst::C_DoScaleTag.
void DoScale(const Ref<SceneObject>& part, bool tagged = false);

}  // namespace larkmoor::CommonUtils
