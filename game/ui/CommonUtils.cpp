/*
 * Hangs one scene object below another and resets its position, rotation and scale; if either is
 * null, nothing happens.
 */
#include "game/ui/CommonUtils.h"

namespace larkmoor::CommonUtils {

void AddChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& child) {
  if (!parent || !child) return;
  child->SetParent(parent);
  child->SetLocalPosition({});
  child->SetRotation(0);
  child->SetScale(1);
}

}  // namespace larkmoor::CommonUtils
