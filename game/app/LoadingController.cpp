#include "game/app/LoadingController.h"

#include "engine/app/App.h"
#include "engine/types/Type.h"
#include "engine/ui/Slider.h"
#include "game/app/ContentUpdate.h"
#include "game/app/GameData.h"
#include "game/app/PrivacyModel.h"
#include "game/config/remote/ChangeableConfig.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameTextUtils.h"
#include "game/core/LocalizationManager.h"
#include "game/core/LocalizeTextLabel.h"
#include "game/core/TimeScheduler.h"
#include "game/core/events/OnlineEvents.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/PlayerSave.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/analytics/ReportQueue.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Calendar.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

// How far it is, in percent, when...
constexpr float ContentThere = 70, GameDataRead = 85, NextSceneBuilt = 90, AllDone = 100;

constexpr double SecondsForTip = 5, SecondsForRemoteConfig = 1, SecondsForFirstConfig = 5;
constexpr float SecondsToLaunch = 2;      // who leaves sooner doesn't count
constexpr float PercentInSecond = 50;     // of the whole bar, until all is ready
constexpr float Brisk = 3, AtOnce = 400;  // speeds of the screen's entrance

constexpr std::string_view SceneNameOf(SceneType type) {
  return type == SceneType::Login ? "LoginScene" : "DecorationStart";
}

void ReportLaunch() { LarkmoorBiManager::SendGameEvent(GameEventFteLaunchApp); }

// What a slow server sends later serves from the next start on. A new game has nothing from before, so it waits longer.
Routine FetchRemoteConfig() {
  const bool isNew = PlayerSave::IsNew();
  ChangeableConfig::Instance().Open();
  const double end = GameClock().RealTime() + (isNew ? SecondsForFirstConfig : SecondsForRemoteConfig);
  while (ChangeableConfig::Instance().IsFetching() && GameClock().RealTime() < end) co_await NextFrame{};
}

}  // namespace

REGISTER_COMPONENT(LoadingController);

void LoadingController::OnStart() {
  args_ = SceneFsm::Instance().Args();
  next_ = args_.Get<SceneType>(0, SceneType::Login);
  ShowTip();
  MoveBar();
  if (!SceneFsm::Instance().ClientInited) TimeScheduler::Schedule(SecondsToLaunch, ReportLaunch);
  Start(Load());
}

Routine LoadingController::Load() {
  if (!APIManager::Instance().HasNetwork()) VersionManager::Instance().StartOfflineMode();
  co_await AskForConsent();
  ReportQueue::Instance().Open();
  if (!SceneFsm::Instance().ClientInited) co_await FetchRemoteConfig();
  const auto showUpdate = [this](float part) { done_ = part * ContentThere; };
  co_await Object().Add<ContentUpdate>()->Run(next_, {this, showUpdate});
  done_ = ContentThere;
  EventDispatcher::DispatchEvent(Events::SPEED_UP_LOADING_ANIMATION, Brisk);
  co_await NextFrame{};
  if (Calendar::Instance().Settle()) SceneFsm::Instance().ClientInited = false;
  InitGameData();
  done_ = GameDataRead;
  const auto load = World::Current().scenes.Load(std::string(SceneNameOf(next_)));
  load->Hold();
  co_await Until{[load] { return load->Failed() || load->Progress() >= 0.9f; }};
  done_ = NextSceneBuilt;
  if (next_ == SceneType::Home) RoomManager::Instance().PreloadRoom();
  co_await NextFrame{};
  done_ = AllDone;
  co_await Until{[this] { return shown_ >= AllDone; }};
  EventDispatcher::DispatchEvent(Events::SPEED_UP_LOADING_ANIMATION, AtOnce);
  // This controller goes with its scene, the change does not.
  SceneFsm::Instance().GoOnTo(next_, args_);
  load->Release();
}

Routine LoadingController::AskForConsent() {
  const auto& screen = UIRoot::Instance().mUILoading;
  const auto slider = screen ? screen->Find("Slider") : nullptr;
  while (PrivacyModel::ShouldShowPrivacy()) {
    if (slider) slider->SetActive(false);
    PrivacyModel::TryToShowPrivacy();
    co_await NextFrame{};
  }
  if (slider) slider->SetActive(true);
}

void LoadingController::OnUpdate() {
  if (shown_ < done_) {
    const float next = shown_ + PercentInSecond / PartOfBar() * GameClock().RealDelta();
    shown_ = done_ < AllDone ? std::min(done_, next) : AllDone;
    MoveBar();
  }
  if (GameClock().RealTime() - tipShown_ > SecondsForTip) ShowTip();

  // On the way to the login there is nothing to lose, and with a window open the key is that one's.
  const bool leaving = GameInput().WentDown(Key::Escape) && next_ != SceneType::Login;
  if (!leaving || UIManager::Instance().GetCurrentFocusWindow()) return;
  GameInput().TakeKeys();
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_quit_game_tips_text",
                                        .OKButtonText = "UI_button_stay",
                                        .HasCancelButton = true,
                                        .CancelCallback = [] { App::Current().Quit(); },
                                        .CancelButtonText = "UI_level_quit",
                                        .IsHighSortingOrder = true});
}

// The bar goes once from left to right, over both ways: to the login and from there to the home.
void LoadingController::MoveBar() {
  const auto& screen = UIRoot::Instance().mUILoading;
  if (!screen) return;
  const float percent = (next_ == SceneType::Login ? 0 : 100 * (1 - PartOfBar())) + shown_ * PartOfBar();
  if (const auto slider = screen->Find<Slider>("Slider")) slider->SetValue(percent / 100);
  if (const auto text = screen->Find<LocalizeTextLabel>("Slider/progressinfo"))
    text->SetText(Localized("UI_loading_progress_text", percent));
}

void LoadingController::ShowTip() {
  tipShown_ = GameClock().RealTime();
  const auto& screen = UIRoot::Instance().mUILoading;
  if (const auto text = screen ? screen->Find<LocalizeTextLabel>("Slider/loadingtips") : nullptr)
    text->SetText(GameTextUtils::GetRandomTip());
}

}  // namespace larkmoor
