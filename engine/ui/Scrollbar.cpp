/*
 * Shows a position by the anchors of a handle and turns touches into new positions. Show() sends
 * nothing; only OnDrag() sends onMove. `grip_` keeps the touched point, counted from the handle's
 * lower end, from the press through the drag.
 */
#include "engine/ui/Scrollbar.h"

#include "engine/types/Type.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(Scrollbar);

void Scrollbar::Show(float position, float part) {
  position_ = std::clamp(position, 0.f, 1.f);
  part_ = std::clamp(part, 0.05f, 1.f);
  if (!handle) return;
  // The handle's lower end has only the rest of the way to go: position 0.5 and part 0.4 give 0.3
  // to 0.7.
  const float low = position_ * (1 - part_), high = low + part_;
  Vec2 from = handle->AnchorMin(), to = handle->AnchorMax();
  (vertical ? from.y : from.x) = low;
  (vertical ? to.y : to.x) = high;
  handle->SetAnchors(from, to);
}

float Scrollbar::At(const PointerEvent& event) const {
  const SceneObject& way = handle && handle->Parent() ? *handle->Parent() : Object();
  const Rect rect = way.LocalRect();
  if (rect.Empty()) return 0;
  const Vec2 point = Screen::Current().ToLocal(way, event.position) - rect.Min();
  return vertical ? point.y / rect.height : point.x / rect.width;
}

// The handle keeps the point where it was touched; elsewhere it jumps below the finger.
void Scrollbar::OnPointerDown(const PointerEvent& event) {
  grip_ = At(event) - position_ * (1 - part_);
  if (grip_ >= 0 && grip_ <= part_) return;
  grip_ = part_ / 2;
  OnDrag(event);
}

void Scrollbar::OnPointerUp(const PointerEvent&) { Pointer::Current().MarkTaken(); }

void Scrollbar::OnDrag(const PointerEvent& event) {
  // A full handle has no way to go, and the next line would divide by 0.
  if (part_ >= 1) return;
  Show((At(event) - grip_) / (1 - part_), part_);
  onMove(position_);
}

}  // namespace engine
