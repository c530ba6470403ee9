#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "game/core/Manager.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The HUD's way to the journal. It also shows what decorating has added to the hotel's good name.
class ReputationButton : public Component {
 public:
  void Refresh();
  void Click();  // opens the journal, or tells why not
  Ref<SceneObject> Target() const { return root_.Get(); }

  void Hop(float height, float stayTime, float speed);  // into view, while the rest of the HUD is away
  void ResetPos();
  void ShowGain(int added, float delay);  // which the model has already

  void OnWake() override;
  void OnDisable() override;

 private:
  Routine CountUp(int added, float delay);

  TransformBind<SceneObject> root_{this, "Root"}, lock_{this, "Root/Lock"}, lockTip_{this, "TipBox"};
  TransformBind<SceneObject> progress_{this, "Root/ProgressTipBox"};
  TransformBind<Slider> bar_{this, "Root/ProgressTipBox/ExpBar"};
  Tween hop_;
  RoutineHandle counting_;
};

}  // namespace larkmoor
