#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// A switch whose knob slides, on a Button. Its parts are named in the template:
//
//   Sound size=100,60 | Blocker | Button | UIToggleButton knob=Knob way=20,0 shownOn=On shownOff=Off
class UIToggleButton : public Component {
 public:
  RECORD(UIToggleButton)
  FIELD(isOn, bool) = false;
  FIELD(shownOn, Ref<SceneObject>);
  FIELD(shownOff, Ref<SceneObject>);
  FIELD(knob, Ref<SceneObject>);
  FIELD(way, Vec2);  // from the middle to the knob's place while on; while off it stands opposite
  FIELD(animDuration, float) = 0.2f;

  Signal<bool> onToggle;
  void Toggle(bool on);  // nothing happens if it is so already

  void OnWake() override;

 private:
  void Show(float seconds);
};

}  // namespace larkmoor
