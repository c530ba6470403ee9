// The two banners that cross a level: its goal before it begins, and what went wrong.
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {

// States the goal, and lets its pictures fly to their places in the HUD. Its argument is called once it has closed.
class HotelLevelObjectiveShortController : public LevelPopup {
  static constexpr double ReadingSeconds = 2;
  // Both the flights and the wait before closing use this value, so the banner goes as its
  // pictures land: 2.8 seconds after opening.
  static constexpr float FlightSeconds = 0.8f;

  // The usual opening sound is off because OnOpenWindow plays one of its own.
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }

  void OnOpenWindow(const OpenArgs& args) override {
    onClosed_ = args.Get<Callback<>>(0);
    const LevelGoals goals = LevelGoals::Now();
    rows_->ShowTask(goals);
    words_->SetText(goals.Task());
    AudioManager::Instance().PlaySound("sfx_Level_Start");
    Start(Pass());
  }

  // The member is emptied before the call, so whatever the callback does finds it already cleared.
  void OnCloseWindow(bool) override { std::exchange(onClosed_, {})(); }

  Routine Pass() {
    co_await Seconds{ReadingSeconds};
    if (const auto& hud = ClientMgr::Instance().RavadIvodUIController) {
      // The main goal has no failure type of its own, so its place in the HUD is asked for under
      // None.
      Fly(rows_->Main(), hud->GoalPlace(eFaildConditionType::None));
      for (const LevelRule& rule : LevelRules) Fly(rows_->Of(rule.type), hud->GoalPlace(rule.type));
    }
    Get<Animator>()->Play("disappear");
    co_await Seconds{FlightSeconds};
    CloseWindowWithinUIMgr();
  }

  static void Fly(const Ref<SceneObject>& card, const Ref<SceneObject>& place) {
    // A card that is switched off sends no picture, so the loop in Pass can run over the whole
    // rule table.
    if (!card->ActiveSelf()) return;
    const auto icon = card->Find("Icon");
    // The picture ends as wide as its place: an icon 100 wide bound for a place 40 wide is scaled
    // to 0.4.
    EffectManager::Instance().FlyObject(icon, {.srcPos = icon->WorldPosition(),
                                               .destPos = place->WorldPosition(),
                                               .time = FlightSeconds,
                                               .delayDestory = 0,
                                               .playFeedback = false,
                                               .playEndScale = false,
                                               .scaleTo = place->Size().x / icon->Size().x});
    // Hidden last, after its position and width have been read for the flight, so that the card
    // doesn't keep a second picture.
    icon->SetActive(false);
  }

  TransformBind<GoalRows> rows_{this, "Root/Objectives"};
  TransformBind<Text> words_{this, "Root/Words"};
  Callback<> onClosed_;
};
REGISTER_WINDOW(HotelLevelObjectiveShortController, LevelWindows::Goal);

// Says why the level has stopped, and hands over to the offer of a second chance.
class LevelFailShortController : public LevelPopup {
  static constexpr double ReadingSeconds = 2.2, LeavingSeconds = 0.7;

  void OnOpenWindow(const OpenArgs&) override {
    const LevelGoals goals = LevelGoals::Now();
    rows_->ShowFailure(goals);
    words_->SetTerm(goals.Failure());
    // Opening the notice again while it is up refreshes its text, but must not start a second
    // countdown, which would offer the chance twice.
    if (!passing_.Running()) passing_ = Start(Pass());
  }

  Routine Pass() {
    co_await RealSeconds{ReadingSeconds};
    Get<Animator>()->Play("disappear");
    co_await RealSeconds{LeavingSeconds};
    // Asked after the waits, since the level may have been cleared away during those 2.9 seconds.
    // The offer opens before this notice closes.
    if (RunningLevel()) HotelUtils::OpenLevelChanceUI();
    CloseWindowWithinUIMgr();
  }

  TransformBind<GoalRows> rows_{this, "Root/Objectives"};
  TransformBind<Text> words_{this, "Root/Words"};
  RoutineHandle passing_;
};
REGISTER_WINDOW(LevelFailShortController, LevelWindows::FailNotice, [](UIWindow& window) {
  window.GetItem<GoalRows>("Root/Objectives")->ShowFailure(LevelGoals::Sample());
});

}  // namespace larkmoor
