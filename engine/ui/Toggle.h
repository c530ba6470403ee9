#pragma once
#include "engine/ui/Pressable.h"

namespace engine {

// On or off: a tick box, or a tab, whose ToggleGroup is the nearest one above it.
class Toggle : public Pressable {
 public:
  RECORD(Toggle, Pressable)
  Toggle() { pause = 0.25f; }  // people try what it does, and switch it back

  FIELD(on, bool) = false;
  FIELD(shownOn, Ref<SceneObject>);  // is shown only while it is on
  FIELD(shownOff, Ref<SceneObject>);
  FIELD(page, Ref<SceneObject>);  // a tab's: shown with it, wherever that is

  Signal<bool> onChange;  // also when code has changed it

  void SetOn(bool on) { Set(on, true); }
  void SetOnSilently(bool on) { Set(on, false); }

  void Click() override;
  void OnWake() override { Show(); }
  void OnFieldsSet() override;

 private:
  void Set(bool on, bool tell);
  void Show();
};

// Of the toggles below it, only one is on.
class ToggleGroup : public Component {
 public:
  RECORD(ToggleGroup)

  FIELD(allowNone, bool) = false;  // a tap may switch off the last one

  Ref<Toggle> Chosen() const;
  std::vector<Ref<Toggle>> Toggles() const;  // hidden ones, too
};

}  // namespace engine
