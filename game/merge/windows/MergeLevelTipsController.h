#pragma once

#include "game/merge/windows/MergePopup.h"

namespace larkmoor {

// The player's level of experience, its gifts, and the button that takes the next step.
class MergeLevelTipsController : public MergePopup {
 public:
  static constexpr char Path[] = "Merge/MergeLevelTips";

  Ref<SceneObject> GetBtnTransform() const { return claim_; }
  void OnLevelUpClick();

 private:
  void Prepare() override;
  void OnCloseWindow(bool destroy) override;
  void ShowProgress();
  Routine Celebrate();

  TransformBind<SceneObject> claim_{this, "Root/Button"};
  TransformBind<SceneObject> gifts_{this, "Root/Gifts/UnitList"};
  bool claimed_ = false;
};

}  // namespace larkmoor
