/*
 * Joins the platform's calls to the game: start, pause, focus and low memory come in here and are
 * passed on to subsystems, models and the event dispatcher. Init adds the subsystems that OnPause
 * later forwards to. Notifications are scheduled on the way out, and cleared on the way back by
 * both OnPause and OnFocus. Gaining the focus also starts a short timer that ends in an analytics
 * event.
 */
#include "game/app/Game.h"

#include "game/ads/AdLogicManager.h"
#include "game/app/GameStates.h"
#include "game/app/NetworkSubSystem.h"
#include "game/app/SDKEventsHandler.h"
#include "game/app/SDKManagerPack.h"
#include "game/app/SaveWarnings.h"
#include "game/core/EventDispatcher.h"
#include "game/core/RoutineManager.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/GamePauseManager.h"
#include "game/flow/GameplayInfoManager.h"
#include "game/flow/NotificationManager.h"
#include "game/flow/PreloadSubSystem.h"
#include "game/flow/ProfilerSystem.h"
#include "game/flow/QualitySubSystem.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/SetModel.h"
#include "game/home/settings/LanguageModel.h"
#include "game/sdk/account/AccountSubSystem.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/social/account/FaceBookSubSystem.h"

namespace larkmoor {
namespace {

// They start in this order, and end in the opposite one.
constexpr struct {
  std::string_view group;
  // The template's instances share one signature, so a single table can hold them and one loop can
  // call them. A new subsystem needs no more than a row.
  void (SubSystemManager::*add)(std::string_view group);
} SubSystems[] = {
    {"Framework", &SubSystemManager::AddSubSystem<RoutineManager>},
    {"Framework", &SubSystemManager::AddSubSystem<SDKManagerPack>},
    {"Framework", &SubSystemManager::AddSubSystem<SDKEventsHandler>},
    {"Framework", &SubSystemManager::AddSubSystem<AccountSubSystem>},
    {"Gameplay", &SubSystemManager::AddSubSystem<NetworkSubSystem>},
    {"Gameplay", &SubSystemManager::AddSubSystem<SaveWarnings>},
    {"Gameplay", &SubSystemManager::AddSubSystem<QualitySubSystem>},
    {"Gameplay", &SubSystemManager::AddSubSystem<PreloadSubSystem>},
    {"Gameplay", &SubSystemManager::AddSubSystem<GamePauseManager>},
    {"Gameplay", &SubSystemManager::AddSubSystem<ProfilerSystem>},
    {"Gameplay", &SubSystemManager::AddSubSystem<GameplayInfoManager>},
    {"Gameplay", &SubSystemManager::AddSubSystem<FaceBookSubSystem>},
};

}  // namespace

void Game::Init() {
  LanguageModel::MatchLanguage();
  SetModel::Instance().Init();
  NotificationManager::Instance();  // it listens for the first arrival home
  GameInput().SetMultiTouch(false);
  for (const auto& [group, add] : SubSystems) (subSystems_.*add)(group);
}

void Game::OnPause(bool paused) {
  subSystems_.OnApplicationPause(paused);
  if (paused) AdLogicManager::Instance().RecordBackgroundTime();
  EventDispatcher::DispatchEvent(Events::OnApplicationPause, paused);
  // A pause before the client is up takes the other branch too, so notifications are then cleared
  // rather than scheduled.
  if (paused && SceneFsm::Instance().ClientInited) {
    NotificationManager::Instance().PushLocalNotifications();
  } else {
    NotificationManager::Instance().ClearNotifications();
  }
}

void Game::OnFocus(bool focused) {
  if (!focused) return;
  NotificationManager::Instance().ClearNotifications();
  // Another focus within the two seconds starts the timer again: focus at 0 and at 1 gives one
  // report at 3, not two.
  report_.Stop();
  report_ = Start(ReportShowMain());
}

Routine Game::ReportShowMain() {
  co_await RealSeconds{2};  // who only passes by doesn't count
  const char* reminded = NotificationManager::IsUserNotificationEnabled() ? "1" : "0";
  // The exchange reads the flag and clears it in one go, so only the first event sent can say
  // reboot 1. A timer stopped early leaves the flag as it was.
  LarkmoorBiManager::SendGameEvent(GameEventShowMain, {{"reboot", std::exchange(justStarted_, false) ? "1" : "0"},
                                                       {"source", "launch"},
                                                       {"systemstate", reminded},
                                                       {"gamestate", reminded}});
}

void Game::OnLowMemory() { ResourcesManager::Instance().UnLoadAllCache(); }

// The state is a single instance, so comparing addresses is enough.
bool Game::IsInTinyGame() { return FSM::Instance().CurrentState() == &StateTinyGame::Instance(); }

}  // namespace larkmoor
