#pragma once
#include "engine/types/Record.h"
#include "game/config/TaskItemConfig.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The large card of a guest's order, on any board.
class MergeTaskItem : public Component {
 public:
  RECORD(MergeTaskItem)

  void Init(const TaskItemConfig& order);
  void OnCompleteTaskClick();  // fills the order, or leads to the board
  Ref<SceneObject> completeBtnTransform() const { return button_; }

  void OnWake() override;

 private:
  void ShowChain(const Task* row);
  void ShowPlace(const Task* row);

  TaskItemConfig order_;
  TransformBind<SceneObject> button_{this, "ContentGroup/Button"};
  TransformBind<SceneObject> place_{this, "ContentGroup/Place"};
};

}  // namespace larkmoor
