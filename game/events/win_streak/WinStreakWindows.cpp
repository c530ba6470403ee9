#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/frame/EventProgress.h"
#include "game/events/frame/EventWindow.h"
#include "game/events/frame/LossWarning.h"
#include "game/events/win_streak/WinStreakActivityModel.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/LoadingStep.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using TipDir = TipBoxItemsController::TipBoxItemDir;
constexpr int Cycle = WinStreakActivityModel::WINSTREAK_CYCLE;

WinStreakActivityModel& Streak() { return WinStreakActivityModel::Instance(); }

void ShowGift(const Ref<SceneObject>& part, TipDir dir, Vec2 offset) {
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const auto [id, count] : Streak().Gift()) items.push_back({id, count});
  TipBoxItemsController::ShowTip("UI_win_streak_rewards_title", items, part, dir, offset);
}

int ShowProgress(SceneObject& slot, UIScheduleSource source, int levelId) {
  if (!Streak().IsActivityOpened() || HotelConfigManager::Instance().IsDisableWinStreakLevel(levelId)) return 0;
  const int wins = Streak().GetWinLevelContinuousAmount();
  return bool(EventProgress::Create(slot, {.icon = "win_streak/icon",
                                           .done = Streak().StepsToGift(),
                                           .total = Cycle,
                                           .gained = source == UIScheduleSource::LevelResult && wins > 0,
                                           .badge = wins > 0 ? std::to_string(wins) : "",
                                           .prizes = Streak().PrizesInGift(),
                                           .tap = [](const Ref<SceneObject>& widget) {
                                             ShowGift(widget, TipDir::Right, {-60, 0});
                                           }}));
}

}  // namespace

REGISTER(LoadingStep, "the win streak",
         [] { ControlCenterModel::Instance().RegisterSchedule(eSchedule::WinStreak, ShowProgress); });

// How long the streak is, and what it brings. If a gift waits, the way to it fills up and it opens by itself.
class WinStreakController : public EventWindow {
  int64_t TimeLeft() const override { return Streak().GetActivityLeftTime(); }

  void PrivateAwake() override {
    const auto leave = Callback<>(this, [this] {
      if (!opening_) Leave();
    });
    BindClick("Root/BGGroup/CloseButton", leave);
    BindClick("Root/ConfirmButton", leave);
    BindClick("Root/HelpButton", [this] {
      if (!opening_) UIManager::Instance().OpenWindow(WinStreakWindows::Help);
    });
    BindClick("Root/Bonus", [this] {
      if (!opening_) ShowGift(GetItem("Root/Bonus"), TipDir::Down, {0, 60});
    });
  }

  void OnOpenWindow(const OpenArgs&) override {
    Streak().NoteVisit();
    const int wins = Streak().GetWinLevelContinuousAmount();
    opening_ = Streak().CanGetReward();
    // The last win towards the gift is still to be seen.
    opening_ ? Show(wins > 0 ? wins - 1 : 0, Cycle - 1) : Show(wins, Streak().StepsToGift());
    if (opening_) Start(OpenGift());
  }

  Routine OpenGift() {
    constexpr float ToFill = 1.1f, ToShake = 0.9f;
    co_await Seconds{0.5};
    AudioManager::Instance().PlaySound("sfx_ui_Common_Score");
    SlideTo(way_, Cycle, ToFill);
    co_await Seconds{ToFill};
    Show(Streak().GetWinLevelContinuousAmount(), Cycle);
    AudioManager::Instance().PlaySound("sfx_mysterybox_turn");
    bonus_->Play("shake");
    co_await Seconds{ToShake};
    HideUI();
    Streak().GetReward({this, [this] {
                          ShowUI();
                          opening_ = false;
                          Show(Streak().GetWinLevelContinuousAmount(), Streak().StepsToGift());
                        }});
  }

  void Show(int wins, int steps) {
    count_->SetText(wins > 0 ? Localized("UI_win_streak_count", wins) : Localized("UI_win_streak_none"));
    way_->SetValue(float(steps));
    for (int point = 1; point < Cycle; ++point) GetItem(Format("Root/Point{0}/Pass", point))->SetActive(steps >= point);
    const int prizes = Streak().PrizesInGift(), golden = Streak().GetGoldenOrderCount();
    bonus_->Object().SetActive(prizes > 0);
    GetItem<Text>("Root/Bonus/Count")->SetText(Format("x{0}", prizes));
    GetItem<Text>("Root/Golden/Count")->SetText(golden > 0 ? Format("x{0}", golden) : "");
    GetItem<Text>("Root/Golden/Text")->SetTerm(golden > 0 ? "UI_win_streak_golden" : "UI_win_streak_golden_none");
  }

  void OnAndroidBackDown() override {
    if (!opening_) Leave();
  }

  TransformBind<Text> count_{this, "Root/Count"};
  TransformBind<Slider> way_{this, "Root/Way"};
  TransformBind<Animator> bonus_{this, "Root/Bonus"};
  bool opening_ = false;
};
REGISTER_WINDOW(WinStreakController, WinStreakWindows::Main);

class WinStreakHelpController : public UIWindow {
  void PrivateAwake() override { BindClick(&Object(), {this, &UIWindow::Leave}); }
};
REGISTER_WINDOW(WinStreakHelpController, WinStreakWindows::Help);

class WinStreakWarningController : public LossWarning {
  void Show(int wins) override {
    GetItem<Text>("Root/Stage/Count")->SetText(std::to_string(wins));
    GetItem<Text>("Root/Text")->SetText(Localized("UI_win_streak_warning", wins));
  }
  void OnGiveUp(int wins) override { Streak().Report(CommonOpsEventAction::Progress, {"quit", std::to_string(wins)}); }
};
REGISTER_WINDOW(WinStreakWarningController, WinStreakWindows::Warning, Callback<>(), Callback<>(), 4);

}  // namespace larkmoor
