#pragma once
#include "engine/ui/EventTrigger.h"
#include "game/core/Manager.h"

namespace larkmoor {

// An EventTrigger that tells taps from long taps and drags; for all else there is `On`.
//
//   UIEventRelay::Get(GetItem("Root/Gift"))->onLongTap.Set(this, &Shop::Explain);
class UIEventRelay : public EventTrigger {
 public:
  static Ref<UIEventRelay> Get(const Ref<SceneObject>& part);

  Signal<> onClick;  // not after a long tap or a drag
  Signal<const PointerEvent&> onLongTap;
  float LongTapTime = 0.5f;  // seconds

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;

 private:
  Routine WaitForLongTap(PointerEvent press);

  RoutineHandle longTap_;
};

}  // namespace larkmoor
