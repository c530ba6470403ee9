/*
 * Puts tips beside what they explain and ties them to its window, which is looked for upwards from
 * the part. A part may be missing: the tip then goes by the root, in the PopupTip layer.
 */
#include "game/ui/TipPlace.h"

#include <algorithm>

#include "engine/ui/Layout.h"
#include "engine/ui/Screen.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {

void PlaceTip(const Ref<SceneObject>& bubble, const Ref<SceneObject>& box, const Ref<SceneObject>& tail,
              const Ref<SceneObject>& part, Vec2 offset) {
  if (!bubble || !box) return;
  const SceneObject& beside = part ? *part : *UIRoot::Instance().mRoot;
  bubble->SetLocalPosition(Screen::Current().ToLocal(*bubble->Parent(), Screen::Current().ToCanvas(beside, offset)));
  // It may just begin to grow.
  const Vec2 bubbleScale = bubble->Scale(), boxScale = box->Scale();
  bubble->SetScale(1);
  box->SetScale(1);
  // The fit needs the size that the box has with its present contents.
  Layout::Rebuild(box);
  const Vec2 tailPlace = tail ? tail->WorldPosition() : Vec2{};
  // Only x is put back; y stays as the fit left it.
  if (UIRoot::Instance().FitUIPos(box) && tail) tail->SetWorldPosition({tailPlace.x, tail->WorldPosition().y});
  bubble->SetScale(bubbleScale);
  box->SetScale(boxScale);
}

UIWindowLayer LayerAbove(const Ref<SceneObject>& part) {
  const auto window = part ? part->GetAbove<UIWindow>() : nullptr;
  return window ? std::max(window->Layer(), UIWindowLayer::PopupTip) : UIWindowLayer::PopupTip;
}

ExplainedWindow::ExplainedWindow(const Ref<SceneObject>& part) {
  // Stays unset without a window, so that IsGone can tell "never had one" from "has lost it".
  if (const auto window = part ? part->GetAbove<UIWindow>() : nullptr) window_ = window;
}

}  // namespace larkmoor
