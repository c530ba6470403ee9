/*
 * Decides from the time and the way between press and release whether it was a tap, and passes
 * taps to the EmptyButtons under the pointer.
 */
#include "game/ui/input/TapScrollView.h"

#include "engine/types/Type.h"
#include "engine/ui/Scrollbar.h"

namespace larkmoor {

constexpr double MinTapTime = 0.05;  // seconds
constexpr float LongestTapWay = 120;

REGISTER_COMPONENT(EmptyButton);
REGISTER_COMPONENT(TapScrollView);

void TapScrollView::OnPointerDown(const PointerEvent&) {
  pressedAt_ = GameClock().RealTime();
  OnTapScreen();
}

void TapScrollView::OnPointerUp(const PointerEvent& event) {
  // Held for 0.1 seconds and moved by 100 it is a tap; moved by 120, or let go after 0.03 seconds,
  // it isn't.
  if (GameClock().RealTime() - pressedAt_ < MinTapTime || (event.position - event.pressedAt).Length() >= LongestTapWay)
    return;
  for (const Ref<Graphic>& hit : event.hits) {
    if (const auto button = hit.As<EmptyButton>()) button->OnPointClick();
  }
}

}  // namespace larkmoor
