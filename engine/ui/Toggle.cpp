/*
 * Keeps a two-state control and its group in step. Taps and setters end in Set, which stores the
 * value, shows it, switches off the others of its group and only then signals; fields that are
 * loaded are merely shown. A group holds no list of its own but searches below itself at each
 * call.
 */
#include "engine/ui/Toggle.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(Toggle);
REGISTER_COMPONENT(ToggleGroup);

void Toggle::Click() {
  const auto group = Object().GetAbove<ToggleGroup>();
  // In a group without allowNone, a tap on the toggle that is on changes nothing.
  if (on && group && !group->allowNone) return;
  SetOn(!on);
}

void Toggle::OnFieldsSet() {
  Pressable::OnFieldsSet();
  Show();
}

void Toggle::Show() {
  if (shownOn) shownOn->SetActive(on);
  if (shownOff) shownOff->SetActive(!on);
  if (page) page->SetActive(on);
}

void Toggle::Set(bool value, bool tell) {
  // Also ends the recursion through the group.
  if (on == value) return;
  on = value;
  Show();
  const auto group = Object().GetAbove<ToggleGroup>();
  if (on && group) {
    for (const auto& other : group->Toggles()) {
      if (other && other != this) other->Set(false, tell);
    }
  }
  if (tell && on == value) onChange(on);  // what the others told may have changed it again
}

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
  auto toggles = Object().GetAll<Toggle>(true);
  // A toggle under an inner group belongs to that one, so the outer group drops it.
  std::erase_if(toggles,
                [this](const auto& toggle) { return toggle->Object().template GetAbove<ToggleGroup>() != this; });
  return toggles;
}

Ref<Toggle> ToggleGroup::Chosen() const {
  for (const auto& toggle : Toggles()) {
    if (toggle->on) return toggle;
  }
  return {};
}

}  // namespace engine
