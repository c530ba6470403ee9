#include "game/app/StartGame.h"

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/platform/Device.h"
#include "game/app/Game.h"
#include "game/core/LocalizationManager.h"
#include "game/debug/DebugKey.h"
#include "game/debug/DebugOverlays.h"
#include "game/flow/BlurBackground.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/guide/BeginnersHand.h"
#include "game/home/story/CGVideoManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/home/update/NewVersionModel.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/plugins/DeepLinkPlugin.h"
#include "game/sdk/storage/Calendar.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

// Throws if it is there but can't be read for now: another key, or no rights.
void ReadProgress() {
  NewVersionModel::Instance();  // it listens while the save is read
  StorageManager::Instance().Init();
  Calendar::Instance().Begin();
}

// On the way from one scene to another, or at the pictures.
bool IsBusy() {
  const SceneFsm& scenes = SceneFsm::Instance();
  const SceneType now = scenes.GetCurrSceneType();
  return now == SceneType::Loading || now == SceneType::Login || scenes.IsChanging() ||
         CutSceneCtrl::Instance().IsPlaying() || BlurBackground::Instance().IsMoving() ||
         CGVideoManager::Instance().IsVideoPlaying();
}

}  // namespace

bool ReadProgress(App& app) {
  try {
    ReadProgress();
    return true;
  } catch (const std::exception& failure) {
    if (!app.options.script.empty()) throw;  // it would wait for a game
    Log::Error(failure.what());
  }
  app.SetWindows(UIManager::Instance());
  LocalizationManager::Instance().MatchLanguage("");
  UIManager::Instance().ShowLoading();
  const auto leave = [] { App::Current().Quit(); };
  CommonUtils::OpenCommonConfirmWindow({.DescString = Localized("UI_save_unreadable", Device::DataFolder().string()),
                                        .OKCallback = leave,
                                        .HasCloseButton = false,
                                        .IsLockSystemBack = true});
  return false;
}

void StartGame() {
  ReadProgress();
  auto root = SceneObject::Create("Game", &World::Current().Persistent());
  root->Add<Game>()->Init();
}

void StartGame(App& app) {
  StartGame();
  app.SetWindows(UIManager::Instance());
  app.busy = IsBusy;
  app.mayClose = LevelWindows::MayCloseProgram;
  app.openLink = [](const std::string& link) { Guarded("the link", [&] { DeepLinkPlugin::LinkActivated(link); }); };
  if (!app.options.link.empty()) app.openLink(app.options.link);
  const bool watched = app.options.story || !app.options.headless;
  DialogueModel::Instance().hasAudience = watched;
  HotelWorldGuideManager::Instance().OpenGuide = watched;
  RavadIvodGuideManager::Instance().OpenGuide = watched;
  BeginnersHand::Instance();
  if (app.options.debugMenu) {
    SceneObject::Create("DebugKey", &app.world.Persistent())->Add<DebugKey>();
    DebugOverlays::Install();
  }
  app.world.scenes.SetBuilder([](const std::string& name, SceneObject& root) {
    const auto scene = Assets::Get<Template>("scenes/" + name);
    if (scene) scene->BuildAll(root);
    return bool(scene);
  });
  // Widgets that name no sound of their own say "click".
  app.pointer.onSound.Add([](const std::string& name) {
    AudioManager::Instance().PlaySound(name == "click" ? "sfx_ui_Common_ClickButton" : name);
  });
}

void EnterGame() { SceneFsm::Instance().InitState(); }

}  // namespace larkmoor
