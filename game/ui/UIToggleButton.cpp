/*
 * Flips a switch at each click, shows the matching parts and tells listeners of the new state.
 */
#include "game/ui/UIToggleButton.h"

#include "engine/animation/Tween.h"
#include "engine/types/Type.h"
#include "engine/ui/Button.h"

namespace larkmoor {

REGISTER_COMPONENT(UIToggleButton);

void UIToggleButton::OnWake() {
  Object().GetOrAdd<Button>()->onClick.Add(this, [this] { Toggle(!isOn); });
  // Takes up the template's state without a slide.
  Show(0);
}

void UIToggleButton::Toggle(bool on) {
  if (std::exchange(isOn, on) == on) return;
  Show(animDuration);
  onToggle(on);
}

void UIToggleButton::Show(float seconds) {
  if (shownOn) shownOn->SetActive(isOn);
  if (shownOff) shownOff->SetActive(!isOn);
  if (!knob) return;
  // A quick second tap would otherwise leave two slides pulling at the knob.
  KillTweens(knob);
  Move(knob, way * (isOn ? 1.f : -1.f), seconds);
}

}  // namespace larkmoor
