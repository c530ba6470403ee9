#pragma once
#include "engine/types/Record.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// A value between two others: a progress bar or, if players may drag it, a control.
class Slider : public Component, public PressHandler, public DragHandler {
 public:
  RECORD(Slider)

  FIELD(value, float) = 0;
  FIELD(min, float) = 0;
  FIELD(max, float) = 1;
  FIELD(whole, bool) = false;      // whole numbers only
  FIELD(draggable, bool) = false;  // if not, touches go through to what is around it
  FIELD(fill, Ref<SceneObject>);   // an image shows this much of itself, anything else is made as long
  FIELD(knob, Ref<SceneObject>);   // goes from left to right within its parent

  Signal<float> onChange;  // also when code has changed it; may set the slider again

  void SetValue(float value);
  void SetValueSilently(float value);
  void SetRange(float min, float max);
  float Fraction() const;  // 0 to 1

  void OnWake() override { OnFieldsSet(); }
  void OnFieldsSet() override;
  void OnPointerDown(const PointerEvent& event) override { Follow(event); }
  void OnPointerUp(const PointerEvent&) override;
  void OnDrag(const PointerEvent& event) override { Follow(event); }

 private:
  void Follow(const PointerEvent& event);
  void Show();
};

}  // namespace engine
