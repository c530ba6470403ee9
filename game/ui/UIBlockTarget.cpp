/*
 * Looks at each new touch for the frontmost object under it, and ends the target's watch if that
 * lies outside, or if nothing was hit.
 */
#include "game/ui/UIBlockTarget.h"

#include "engine/ui/Pointer.h"

namespace larkmoor {

void UIBlockTarget::Create(const Ref<SceneObject>& target, Callback<> onDestroy, Test onBlockClick) {
  Create(target, std::move(onDestroy), {}, std::move(onBlockClick));
}

void UIBlockTarget::Create(const Ref<SceneObject>& target, Callback<> onDestroy, Test onRayCast, Test onBlockClick) {
  if (!target) return;
  // There is one watcher per target: a second Create replaces the callbacks, and the former
  // onDestroy is not called.
  const auto watcher = target->GetOrAdd<UIBlockTarget>();
  watcher->onDestroy_ = std::move(onDestroy);
  watcher->onRayCast_ = std::move(onRayCast);
  watcher->onBlockClick_ = std::move(onBlockClick);
}

void UIBlockTarget::OnUpdate() {
  if (!GameInput().PointerDown()) return;
  const auto hits = Pointer::HitsAt(GameInput().Pointer());
  const Ref<SceneObject> touched = hits.empty() ? nullptr : &hits.front()->Object();
  if (touched && touched->Under(&Object())) {
    if (onRayCast_ && onRayCast_(touched)) Pointer::Current().CancelClick();
    if (!onBlockClick_ || !onBlockClick_(touched)) return;
  }
  // Moved out first, since the members go with the component.
  const Callback<> tell = std::move(onDestroy_);
  SceneObject::Destroy(Ref<Component>(this));
  tell();
}

}  // namespace larkmoor
