#pragma once
#include <array>
#include <set>

#include "engine/animation/Tween.h"
#include "game/hotel/level/LevelTypes.h"
#include "game/ui/UIWindow.h"

namespace engine {
class Image;
}

namespace larkmoor {

class UILoveProgressbarController;
struct LevelGoals;

// What lies over a running level: goal, clock, the waiter's hands, boosters and the pause button. Each level gets a
// new one. It keeps nothing of its own, and only shows the level and the wallet.
class RavadIvodUIController : public UIWindow {
 public:
  static constexpr int FinishBooster = 605, PatienceBooster = 604;

  Ref<Image> ObjectiveIcon;                          // where earnings fly to
  Ref<UILoveProgressbarController> LoveProgressbar;  // in levels that have couples

  void RefreshUI(bool animated);
  void ShowSample();  // without a level
  void ShowMask();    // the level is over
  void ShowLoveProgressbar();
  void FlyLovingHeart(const Ref<SceneObject>& from, Callback<> onArrival);  // nothing at all without that bar

  // Its parts, for flights and guides, and what a tap on each does.
  Ref<SceneObject> GoalPlace(eFaildConditionType rule) const;  // None: the goal's own
  Ref<SceneObject> HandBtn(HandType hand) const;
  Ref<SceneObject> BoosterBtn(int itemId) const;
  Ref<SceneObject> ClearStepBtn() const { return GetItem("HandsIndicator/ClearStep"); }
  Ref<SceneObject> TsPeople() const { return GetItem("TopLeft/GuestCount/Count"); }
  Ref<SceneObject> TsObjective() const { return goal_->Need("CurrentCount"); }
  void OnClickHandBtn(HandType hand);
  void OnClickBooster(int itemId);
  void OnClickClearStepBtn();
  void OnClickPauseBtn();
  // Brings the pause window, unless the level stands still already or a lesson is in charge of it.
  void Interrupt(bool animated);

  void PrivateAwake() override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnUpdate() override;
  void OnAndroidBackDown() override { Interrupt(true); }
  void OnFocus(bool focused) override;

 private:
  void ShowRules();
  void ShowBoosters();
  void ShowGoal(const LevelGoals& goals, bool animated);
  void ShowTime();
  void ShowClock(float secondsLeft, float secondsInAll);
  void ShowHands();
  void ShowHint(int boosterId);  // what it does; 0 for none

  TransformBind<SceneObject> goal_{this, "TopLeft/TopCenterGroup/LevelObjective"}, timer_{this, "TopLeft/Timer"};
  Tween filling_;
  std::set<int> resting_;             // boosters that were used within this second
  std::array<int, 2> shownInHand_{};  // by HandType
  int shownSeconds_ = -1;
};

}  // namespace larkmoor
