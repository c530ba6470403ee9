#pragma once
#include "engine/types/Record.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The large card of a guest's order.
class MergeTaskItem : public Component {
 public:
  RECORD(MergeTaskItem)

  void Init(int taskId);
  void OnCompleteTaskClick();  // fills the order, or leads to the board
  Ref<SceneObject> completeBtnTransform() const { return button_; }

  void OnWake() override;

 private:
  void InitProgress();
  void ShowPlace();

  int taskId_ = 0;
  TransformBind<SceneObject> button_{this, "ContentGroup/Button"};
  TransformBind<SceneObject> place_{this, "ContentGroup/Place"};
};

}  // namespace larkmoor
