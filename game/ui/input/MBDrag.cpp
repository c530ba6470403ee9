/*
 * Moves the object with the pointer and tells when it crosses the target's edge, by comparing each
 * answer with the last one kept.
 */
#include "game/ui/input/MBDrag.h"

#include "engine/types/Type.h"

namespace larkmoor {

REGISTER_COMPONENT(MBDrag);

void MBDrag::OnDrag(const PointerEvent& event) {
  Object().SetWorldPosition(event.WorldPosition());
  const bool isInTarget = IsInTarget();
  if (std::exchange(wasInTarget_, isInTarget) != isInTarget) onEnterExitTarget(isInTarget);
}

void MBDrag::OnEndDrag(const PointerEvent&) {
  // A listener may destroy the object, so a Ref is tested before it goes back.
  const Ref<SceneObject> self = &Object();
  onDragEnd(IsInTarget());
  if (self) self->SetLocalPosition({});
}

bool MBDrag::IsInTarget() const {
  return target && target->LocalRect().Contains(target->WorldToLocal(Object().WorldPosition()));
}

}  // namespace larkmoor
