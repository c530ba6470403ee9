#include "game/ui/PopupTweens.h"

#include "engine/ui/CanvasGroup.h"
#include "game/core/GameCommonConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor::CommonUtils {
namespace {

struct Jump : Component {
  Tween tween;
};

}  // namespace

Tween TweenOpen(const Ref<SceneObject>& part, Callback<> then) {
  if (part) part->SetScale(0);
  return Sequence().Append(Scale(part, 1.1f, 0.16f)).Append(Scale(part, 1, 0.08f)).OnKill(std::move(then));
}

// On its way out it takes no more taps: one is enough to answer it. Opened again, it must work and be seen again.
Tween TweenClose(const Ref<SceneObject>& part, Callback<> then, bool fade) {
  if (part) part->SetScale(1);
  const Ref<UIWindow> popup = part && part->Parent() ? part->Parent()->Get<UIWindow>() : nullptr;
  if (popup && popup->IsOpen() && !popup->IsClosing()) then = popup->BeginClosing(std::move(then));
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

void DoScale(const Ref<SceneObject>& part, bool tagged) {
  if (!part || (tagged && !part->ActiveSelf())) return;
  if (!tagged || part->tag == GameCommonConst::C_DoScaleTag) {
    Tween& jump = part->GetOrAdd<Jump>()->tween;
    jump.Complete();  // back to its own size: quick taps must not make it grow
    jump = Scale(part, part->Scale() * 1.1f, 0.08f).Loops(2, Loop::BackAndForth);
  }
  if (!tagged) return;
  for (const auto& child : part->Children()) DoScale(child, true);
}

}  // namespace larkmoor::CommonUtils
