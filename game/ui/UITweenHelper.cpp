/*
 * Plays a window's way in and out. The popup functions prefer an Animator clip on the part's
 * parent and otherwise fall back on the common tweens; the other two build a slide with a change
 * of size.
 */
#include "game/ui/UITweenHelper.h"

#include "engine/animation/Animator.h"
#include "game/ui/PopupTweens.h"

namespace larkmoor::UITweenHelper {
namespace {

// Looks at the parent, since UIWindow passes its child "Root" while the Animator sits on the
// window.
Ref<Animator> ClipOf(const Ref<SceneObject>& part, std::string_view state) {
  const auto window = part ? part->Parent() : nullptr;
  const auto animator = window ? window->Get<Animator>() : nullptr;
  return animator && animator->Has(state) ? animator : nullptr;
}

float HalfRoom(const Ref<SceneObject>& part) { return part && part->Parent() ? part->Parent()->Size().x / 2 : 0; }

}  // namespace

void PopupOpen(const Ref<SceneObject>& part, Callback<> then) {
  if (const auto animator = ClipOf(part, "open")) return animator->Play("open", std::move(then));
  CommonUtils::TweenOpen(part, std::move(then));
}

void PopupClose(const Ref<SceneObject>& part, Callback<> then) {
  if (const auto animator = ClipOf(part, "close")) return animator->Play("close", std::move(then));
  CommonUtils::TweenClose(part, std::move(then), true);
}

void ScreenRightToCenter2(const Ref<SceneObject>& part, Callback<> then) {
  if (part) {
    part->SetLocalPosition({HalfRoom(part), part->LocalPosition().y});
    part->SetScale(0.2f);
  }
  // `then` hangs on OnKill rather than on completion, so a slide that is cut short still reports
  // its end.
  Sequence().Append(MoveX(part, 0, 0.3f, Space::Local)).Join(Scale(part, 1, 0.3f)).OnKill(std::move(then));
}

void ScreenCenterToRight2(const Ref<SceneObject>& part, Callback<> then) {
  if (part) part->SetLocalPosition({0, part->LocalPosition().y});
  // In a parent 1334 wide, the part ends at 667 - 100 = 567. It has shrunk after 0.2 seconds,
  // before the move is over.
  Sequence()
      .Append(MoveX(part, HalfRoom(part) - 100, 0.3f, Space::Local))
      .Join(Scale(part, 0.1f, 0.2f))
      .OnKill(std::move(then));
}

}  // namespace larkmoor::UITweenHelper
