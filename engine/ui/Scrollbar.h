#pragma once
#include "engine/types/Record.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Shows which part of something long is to be seen, and lets players drag it. A ScrollView keeps its own up to date.
class Scrollbar : public Component, public PressHandler, public DragHandler {
 public:
  RECORD(Scrollbar)

  FIELD(handle, Ref<SceneObject>);  // moves within its parent
  FIELD(vertical, bool) = true;

  Signal<float> onMove;  // a player has moved it there

  // `position` from 0 to 1, which is the right or the upper end; `part` is how much of the whole is seen.
  void Show(float position, float part);

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent&) override;
  void OnDrag(const PointerEvent& event) override;

 private:
  float At(const PointerEvent& event) const;  // along its way, from 0 to 1

  float position_ = 1, part_ = 1, grip_ = 0;
};

}  // namespace engine
