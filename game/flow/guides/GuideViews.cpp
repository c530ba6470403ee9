/*
 * Builds the guide's canvas and turns the bounds of an object into places on it, so that mask,
 * hand and speech share one set of coordinates.
 */
#include "game/flow/guides/GuideViews.h"

#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {

Ref<GuideViews> GuideViews::Create() {
  const auto canvas = Build("Prefabs/Guide", UIRoot::Instance().mRoot);
  canvas->Get<Canvas>()->order = int(UIWindowLayer::Guide);
  return canvas->Add<GuideViews>();
}

void GuideViews::OnTouch(const GuideTouch& listener) {
  mask->OnTouchMaskEvent = listener;
  touchAnywhere->OnTouchMaskEvent = listener;
}

void GuideViews::HideStep() {
  mask->Hide();
  touchAnywhere->Hide();
  npc->Hide();
  arrow->Hide();
}

Rect GuideViews::BoundsOf(const SceneObject& object) const {
  const Screen& screen = Screen::Current();
  const auto seen = [&](Vec2 corner) {
    const Vec2 place = screen.ToLocal(Object(), screen.ToCanvas(object, corner));
    return Rect{place.x, place.y};
  };
  const Rect own = object.LocalRect();
  // Each corner is a rectangle without size. Their union puts the edges in order, so the size
  // stays positive even if the object is mirrored.
  return Union(seen(own.Min()), seen(own.Min() + own.Size()));
}

Rect GuideViews::Union(const Rect& a, const Rect& b) {
  // For example, {0, 0, 10, 10} and {20, 5, 10, 10} give {0, 0, 30, 15}.
  const float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
  return {left, bottom, std::max(a.Right(), b.Right()) - left, std::max(a.Top(), b.Top()) - bottom};
}

Rect GuideViews::Grown(const Rect& area, float margin) {
  return {area.x - margin, area.y - margin, area.width + 2 * margin, area.height + 2 * margin};
}

}  // namespace larkmoor
