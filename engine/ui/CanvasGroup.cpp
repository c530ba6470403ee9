/*
 * Decides whether widgets may work by walking up through the enabled groups until one refuses or
 * ignores those above.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/core/SceneObject.h"
#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(CanvasGroup);

bool CanvasGroup::Interactable(const SceneObject& object) {
  for (auto group = object.GetAbove<CanvasGroup>(); group;) {
    if (group->Enabled() && !group->interactable) return false;
    // Comes after the refusal, so ignoreAbove doesn't override a group's own setting.
    if (group->Enabled() && group->ignoreAbove) return true;
    const auto parent = group->Object().Parent();
    group = parent ? parent->GetAbove<CanvasGroup>() : nullptr;
  }
  return true;
}

}  // namespace engine
