#include "game/core/PopupTweens.h"

#include "engine/ui/CanvasGroup.h"

namespace larkmoor::CommonUtils {

Tween TweenOpen(const Ref<SceneObject>& part, Callback<> then) {
  if (part) part->SetScale(0);
  return Sequence().Append(Scale(part, 1.1f, 0.16f)).Append(Scale(part, 1, 0.08f)).OnKill(std::move(then));
}

// On its way out it takes no more taps: one is enough to answer it. Opened again, it must work and be seen again.
Tween TweenClose(const Ref<SceneObject>& part, Callback<> then, bool fade) {
  if (part) part->SetScale(1);
  const Ref<CanvasGroup> taps = part ? part->GetOrAdd<CanvasGroup>() : nullptr;
  if (taps) taps->interactable = false;
  const Ref<SceneObject> window = part && fade ? part->Parent() : nullptr;
  const Ref<CanvasGroup> group = window ? window->GetOrAdd<CanvasGroup>() : nullptr;
  const float before = group ? group->alpha : 1;

  Sequence pulse;
  pulse.Append(Scale(part, 1.1f, 0.08f)).Append(Scale(part, 1, 0.08f));
  if (group) pulse.Insert(0, Fade(group, 0, 0.16f));
  return pulse.OnKill([=] {
    Guarded("end of a popup", [&] { then(); });
    if (taps) taps->interactable = true;
    if (group) group->alpha = before;
  });
}

}  // namespace larkmoor::CommonUtils
