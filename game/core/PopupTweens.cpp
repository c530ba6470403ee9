#include "game/core/PopupTweens.h"

#include "engine/ui/CanvasGroup.h"

namespace larkmoor::CommonUtils {

Tween TweenOpen(const Ref<SceneObject>& part, Callback<> then) {
  if (part) part->SetScale(0);
  return Sequence().Append(Scale(part, 1.1f, 0.16f)).Append(Scale(part, 1, 0.08f)).OnKill(std::move(then));
}

Tween TweenClose(const Ref<SceneObject>& part, Callback<> then, bool fade) {
  if (part) part->SetScale(1);
  Sequence pulse;
  pulse.Append(Scale(part, 1.1f, 0.08f)).Append(Scale(part, 1, 0.08f));
  const Ref<SceneObject> window = part && fade ? part->Parent() : nullptr;
  if (!window) return pulse.OnKill(std::move(then));
  // Opened again, the window must be seen again.
  const Ref<CanvasGroup> group = window->GetOrAdd<CanvasGroup>();
  return pulse.Insert(0, Fade(group, 0, 0.16f)).OnKill([=, before = group->alpha] {
    Guarded("end of a popup", [&] { then(); });
    if (group) group->alpha = before;
  });
}

}  // namespace larkmoor::CommonUtils
