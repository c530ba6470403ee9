/*
 * A press starts a timer if anybody listens for long taps. Releasing or leaving the part stops it;
 * if it runs out first, the pending click is called off and onLongTap comes instead, provided the
 * part is interactable.
 */
#include "game/ui/input/UIEventRelay.h"

#include "engine/ui/Blocker.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Pointer.h"

namespace larkmoor {

Ref<UIEventRelay> UIEventRelay::Get(const Ref<SceneObject>& part) {
  // The part must not be null. Without a Graphic the pointer would have nothing to hit.
  if (!part->Get<Graphic>()) part->Add<Blocker>();
  return part->GetOrAdd<UIEventRelay>();
}

void UIEventRelay::OnPointerDown(const PointerEvent& event) {
  longTap_.Stop();
  if (!onLongTap.Empty() && LongTapTime > 0) longTap_ = Start(WaitForLongTap(event));
  EventTrigger::OnPointerDown(event);
}

// Takes the press by value, as the routine goes on after the handler has returned.
Routine UIEventRelay::WaitForLongTap(PointerEvent press) {
  co_await RealSeconds{LongTapTime};
  Pointer::Current().CancelClick();
  if (CanvasGroup::Interactable(Object())) onLongTap(press);
}

void UIEventRelay::OnPointerUp(const PointerEvent& event) {
  longTap_.Stop();
  EventTrigger::OnPointerUp(event);
}

void UIEventRelay::OnPointerExit(const PointerEvent& event) {
  longTap_.Stop();
  EventTrigger::OnPointerExit(event);
}

void UIEventRelay::OnPointerClick(const PointerEvent& event) {
  if (!CanvasGroup::Interactable(Object())) return;
  EventTrigger::OnPointerClick(event);
  onClick();
}

}  // namespace larkmoor
