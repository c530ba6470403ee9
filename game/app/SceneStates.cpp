#include "game/app/SceneStates.h"

#include "game/app/LoadingController.h"
#include "game/hotel/PlayerSave.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char HomeMusic[] = "bgm_home";

Routine HideLoading() {
  co_await RealSeconds{0.2};  // the next scene shows itself first
  UIManager::Instance().HideLoading();
}

}  // namespace

void SceneFsmLogin::Enter(const OpenArgs&) { UIManager::Instance().OpenWindow("RovudED/Login", UIWindowType::Fixed); }

void SceneFsmLogin::Exit() { UIManager::Instance().ClearAllWindows(); }

void SceneFsmLoading::Enter(const OpenArgs&) {
  hiding_.Stop();
  UIManager::Instance().ShowLoading();
  AudioManager::Instance().PlayBGM(HomeMusic, true);
  // One that is still at work would go where it was sent.
  if (const auto earlier = World::Current().FindAny<LoadingController>()) earlier->Object().Destroy();
  World::Current().scenes.Load("LoadingScene");
}

void SceneFsmLoading::Exit() { hiding_ = World::Current().Start(HideLoading()); }

void SceneFsmHome::Enter(const OpenArgs&) {
  PlayerSave::TryFixErrorMaxLevel();
  AudioManager::Instance().PlayBGM(HomeMusic, true);
}

}  // namespace larkmoor
