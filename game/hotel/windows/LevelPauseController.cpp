// The two windows by which the player interrupts a level.
#include "engine/animation/Animator.h"
#include "engine/app/App.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/flow/SetModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/sdk/core/HapticsManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

constexpr char QuitWindow[] = "VexloUI/Level/LevelQuit";

void PauseLevel() {
  if (const auto level = RunningLevel()) level->Pause();
}

void ResumeLevel() {
  if (const auto level = RunningLevel()) level->Resume();
}

// It pays nothing, and its energy is gone.
void GiveUp(HotelLevelCollection& level) {
  level.LevelEndTime = GameClock().DeviceTime();
  auto& record = GameBIManager::Instance().LevelInfo;
  record.LevelResult = record.FailReason = "quit";
  level.SendLevelInfoBI();
}

void AbandonLevel() {
  const auto level = RunningLevel();
  if (!level) return;
  GiveUp(*level);
  ClientMgr::Instance().QuitLevel();
}

// For those who wanted to close the game's own window.
void AbandonGame() {
  if (const auto level = RunningLevel()) GiveUp(*level);
  App::Current().Quit();
}

// Holds the level still until one of its two ways back is tapped.
class LevelInterruption : public LevelPopup {
 protected:
  void PrivateAwake() override {
    for (const char* path : {"Root/ButtonGroup/ContinueButton", "Root/BGGroup/CloseButton"})
      BindClick(path, {this, &LevelInterruption::ContinueLevel});
    PauseLevel();
  }

  bool resumes_ = true;

 private:
  void ContinueLevel() {
    if (resumes_) ResumeLevel();
    Leave();
  }
};

// What a video has won sets the level going again, maybe only when the question is there.
Routine HoldLevelBehind(Ref<UIWindow> question) {
  bool held = false;
  for (; question && question->IsOpen() && !question->IsClosing(); co_await NextFrame{}) {
    const auto level = RunningLevel();
    if (!level || level->IsPause) continue;
    level->Pause();
    held = true;
  }
  if (held) ResumeLevel();
}

}  // namespace

// Takes the level's number, and false if it shall be there at once.
class LevelPauseController : public LevelInterruption {
  void PrivateAwake() override {
    LevelInterruption::PrivateAwake();
    BindClick("Root/ButtonGroup/ExitButton",
              [] { UIManager::Instance().OpenWindow(QuitWindow, UIWindowType::Normal); });
    const SetModel& settings = SetModel::Instance();
    BindSwitch("BGMToggle", !settings.MusicClose(), [](bool on) { SetModel::Instance().SetMusicClose(!on); });
    BindSwitch("AudioToggle", !settings.SoundClose(), [](bool on) { SetModel::Instance().SetSoundClose(!on); });
    BindSwitch("ShakeToggle", settings.ShakeEnable(), [](bool on) {
      SetModel::Instance().SetShakeEnable(on);
      HapticsManager::Haptics(HapticTypes::Light);
    });
    switches_->Need("ShakeToggle")->SetActive(HapticsManager::Avaiable());
  }

  void OnOpenWindow(const OpenArgs& args) override {
    GetItem<Text>("Root/BGGroup/Title")->SetText(Localized("UI_level_level", args.Get<int>(0)));
    if (!args.Get<bool>(1, true)) Get<Animator>()->Play("open", 1);
  }

  void BindSwitch(std::string_view name, bool on, Callback<bool> set) {
    const auto toggle = PartOf<Toggle>(*switches_->Need(name), "Switch");
    toggle->SetOnSilently(on);
    toggle->onChange.Set(std::move(set));
  }

  TransformBind<SceneObject> switches_{this, "Root/SwitchGroup"};
};
REGISTER_WINDOW(LevelPauseController, UINameConst::GamePause, 7);

// Says what quitting costs. Takes false if something else holds the level still, and how to quit, if not home.
class LevelQuitController : public LevelInterruption {
  void PrivateAwake() override {
    LevelInterruption::PrivateAwake();
    BindClick("Root/ButtonGroup/QuitButton", {this, &LevelQuitController::QuitLevel});
    const bool endless = HotelEnergyModel::Instance().IsEnergyUnlimited();
    GetItem("Root/MainGroup/InfiniteIconImage")->SetActive(endless);
    GetItem("Root/MainGroup/LifeImage")->SetActive(!endless);
    GetItem<Text>("Root/MainGroup/DescribeText")
        ->SetTerm(endless ? "UI_level_notice_quit_infinite" : "UI_level_notice_quit");
  }

  void OnOpenWindow(const OpenArgs& args) override {
    resumes_ = args.Get<bool>(0, true);
    quit_ = args.Get<Callback<>>(1, AbandonLevel);
  }

  void QuitLevel() {
    if (WarnOfLosses(quit_, ResumeLevel)) return;
    Leave();
    quit_();
  }

  Callback<> quit_;
};
REGISTER_WINDOW(LevelQuitController, QuitWindow);

// The question stands before all else, so it disturbs neither a lesson nor another question, and no advert hides it.
bool LevelWindows::MayCloseProgram() {
  const auto level = RunningLevel();
  if (!level || level->LevelEndTime) return true;
  UIManager& windows = UIManager::Instance();
  const LevelWarning warning = LevelEvents::Warning(*level, ClientMgr::Instance().CurLevelId);
  if (windows.IsWindowOpen(QuitWindow) || windows.IsWindowOpen(warning.window)) {
    GiveUp(*level);
    return true;
  }
  const bool resumes = !level->IsPause;
  level->Pause();
  const auto ask = [&](std::string_view question, const OpenArgs& args) {
    const auto window = windows.OpenWindow(question, UIWindowType::SystemPopupTip, args, UIWindowLayer::Advert);
    if (window) ClientMgr::Instance().Start(HoldLevelBehind(window));
    return !window;
  };
  if (warning.window.empty()) return ask(QuitWindow, {resumes, Callback<>(AbandonGame)});
  return ask(warning.window,
             {Callback<>(AbandonGame), resumes ? Callback<>(ResumeLevel) : Callback<>(), warning.count});
}

}  // namespace larkmoor
