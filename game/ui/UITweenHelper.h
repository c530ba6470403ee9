#pragma once
#include "game/core/Manager.h"

// How windows come and go: UIWindow does it by itself. Each calls `then` exactly once, also if the part is gone by
// then.
namespace larkmoor::UITweenHelper {

// By the clip of the window that the part belongs to, if it has one.
void PopupOpen(const Ref<SceneObject>& part, Callback<> then = {});
void PopupClose(const Ref<SceneObject>& part, Callback<> then = {});

// In from the right edge, and out to it.
void ScreenRightToCenter2(const Ref<SceneObject>& part, Callback<> then = {});
void ScreenCenterToRight2(const Ref<SceneObject>& part, Callback<> then = {});

}  // namespace larkmoor::UITweenHelper
