/*
 * Keeps a value within a range and shows it by a fill and a knob. Setters, changed fields and
 * touches all end in SetValueSilently(), which rounds, limits and shows; SetValue() adds onChange
 * if the result differs from before. Follow() turns a touch along the knob's parent into a share
 * of the range.
 */
#include "engine/ui/Slider.h"

#include "engine/types/Type.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(Slider);

void Slider::SetValue(float wanted) {
  const float before = value;
  SetValueSilently(wanted);
  if (value != before) onChange(value);
}

void Slider::SetValueSilently(float wanted) {
  if (whole) wanted = std::round(wanted);
  // Rounding comes before the limits, so a limit that isn't whole can be the value: with a `max`
  // of 2.5, 2.6 becomes 3 and then 2.5. If `max` is below `min`, the result is `min`.
  value = wanted > min ? std::min(wanted, std::max(min, max)) : min;  // also for what isn't a number
  Show();
}

void Slider::SetRange(float low, float high) {
  min = low;
  max = high;
  SetValue(value);
}

float Slider::Fraction() const { return max > min ? (value - min) / (max - min) : 0; }

void Slider::OnFieldsSet() {
  SetEnabled(draggable);  // the pointer looks past components that are switched off
  SetValueSilently(value);
}

void Slider::Show() {
  const float part = Fraction();
  if (fill) {
    if (const auto image = fill->Get<Image>()) {
      image->fillAmount = part;
    } else {
      fill->SetAnchors({0, fill->AnchorMin().y}, {part, fill->AnchorMax().y});
    }
  }
  if (knob) knob->SetAnchors({part, knob->AnchorMin().y}, {part, knob->AnchorMax().y});
}

void Slider::OnPointerUp(const PointerEvent&) { Pointer::Current().MarkTaken(); }

void Slider::Follow(const PointerEvent& event) {
  const SceneObject& way = knob && knob->Parent() ? *knob->Parent() : Object();
  const Rect rect = way.LocalRect();
  if (rect.width <= 0) return;
  const float part = (Screen::Current().ToLocal(way, event.position).x - rect.x) / rect.width;
  SetValue(Lerp(min, max, std::clamp(part, 0.f, 1.f)));
}

}  // namespace engine
