#pragma once
#include "engine/animation/Tween.h"
#include "engine/types/Record.h"
#include "engine/ui/Slider.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The large card of the order of the day, with the meter of favor.
class MergeDailyTask : public Component {
 public:
  RECORD(MergeDailyTask)

  void Init();
  void CompleteTask();  // fills the order, or leads to the board
  void OnFavorLevelUp();

  void OnWake() override;

 private:
  void SetFavorStatus(bool animate);
  void RefreshCountDown();

  Tween sliding_;
  TransformBind<Slider> meter_{this, "ContentGroup/TaskProgress/Slider"};
  TransformBind<SceneObject> gift_{this, "ContentGroup/TaskProgress/Gift"};
};

}  // namespace larkmoor
