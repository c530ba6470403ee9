#pragma once
#include "engine/ui/Blocker.h"
#include "engine/ui/ScrollView.h"
#include "game/core/Manager.h"

namespace larkmoor {

// An unseen place within a TapScrollView that hears taps.
class EmptyButton : public Blocker {
 public:
  RECORD(EmptyButton, Blocker)
  Signal<> OnPointClick;
};

// A scroll view for shaky hands: a press that hasn't moved far is a tap on every EmptyButton under it.
class TapScrollView : public ScrollView, public PressHandler {
 public:
  RECORD(TapScrollView, ScrollView)
  Signal<> OnTapScreen;  // at each press

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 private:
  double pressedAt_ = 0;
};

}  // namespace larkmoor
