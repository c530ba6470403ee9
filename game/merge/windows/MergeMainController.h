#pragma once

#include "game/ui/UIWindow.h"

namespace larkmoor {

// The screen of the merge board. The scene Merge alone shows and hides it; each time it takes up the board that is
// current. The board, the bar, the orders and the buttons around them are components of its template, and look after
// themselves.
class MergeMainController : public UIWindow {
 public:
  enum class AnimateType { show, hide };
  static constexpr float animationTime = 0.5f;

  static Ref<MergeMainController> Instance();  // none unless it is shown
  static bool IsShow() { return bool(Instance()); }
  AnimateType uiAnimateType() const { return slide_; }

  void PlayUIAnimation(AnimateType type);  // the controls slide in, or out
  void OnClickBackBtn();
  void OnClickRewardBtn();
  void RefreshCountText();     // of what waits to be decorated at home
  void PlayFinishTaskTween();  // the back button answers something that has landed on it

  // --- For guides and flights
  Ref<SceneObject> BackBtnTransform() const { return back_; }
  Ref<SceneObject> rewardBtnTrans() const { return reward_; }
  Ref<SceneObject> tipsTrans() const { return GetItem("Root/StoreBtn"); }
  Ref<SceneObject> eventBtnTrans() const;  // on the board of an event

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnCloseWindow(bool destroy) override;
  void OnAndroidBackDown() override;

 private:
  Routine Arrive();
  Routine FollowGates();
  void FadeStoreroom(float alpha, float seconds);
  void ShowEventControls();
  void RefreshRewards();
  void OnMergeBoardDragIn(Ref<SceneObject> area);
  void OnMergeBoardPointerUp(Ref<SceneObject> area);

  TransformBind<SceneObject> back_{this, "Root/BackBtn"};
  TransformBind<SceneObject> bag_{this, "Root/BagBtn"};
  TransformBind<SceneObject> reward_{this, "Root/Tray/RewardBtn"};
  Ref<SceneObject> eventControls_;
  AnimateType slide_ = AnimateType::hide;
  RoutineHandle arrival_;
};

}  // namespace larkmoor
