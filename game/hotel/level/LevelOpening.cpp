#include "game/hotel/level/LevelOpening.h"

#include "engine/animation/Tween.h"
#include "game/config/MapTables.h"
#include "game/core/events/LevelEvents.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"

namespace larkmoor {
namespace {

constexpr float BreathSeconds = 0.1f;  // in which the chosen boosters take effect

}  // namespace

void LevelOpening::Begin() {
  // The HUD is there from the start, for the goal to fly into; the goal's notice shows it.
  auto& hud = ClientMgr::Instance().RavadIvodUIController;
  if (hud) hud->CloseWindowWithinUIMgr();
  hud = LevelWindows::Open(LevelWindows::Hud, UIWindowType::Fixed).As<RavadIvodUIController>();
  if (hud) hud->CloseWindowWithinUIMgr(false);
  level_.SceneCtr->SetAllowClickDesk(false);

  if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnEnterLevel,
                                                 std::to_string(level_.HotelLevelConfig->LevelId),
                                                 {this, &LevelOpening::GameStart}, {}))
    GameStart();
}

void LevelOpening::GameStart() {
  EventDispatcher::DispatchEvent(Events::GAME_START);
  EventDispatcher::DispatchEvent(Events::HotelLevelStart, level_.HotelLevelConfig->LevelId);
  Delayed(BreathSeconds, {this, &LevelOpening::ShowNewBackground});
}

void LevelOpening::ShowNewBackground() { level_.SceneCtr->TryShowChangeBgAnima({this, &LevelOpening::ShowUpgrades}); }

void LevelOpening::ShowUpgrades() {
  level_.SceneCtr->TryShowComponentUnlockAndUpgradeAnima({this, &LevelOpening::ShowGoal});
}

void LevelOpening::ShowGoal() {
  const Callback<> next{this, &LevelOpening::RealStart};
  if (!LevelWindows::Open(LevelWindows::Goal, UIWindowType::Normal, {next})) next();
}

void LevelOpening::RealStart() {
  if (const auto& hud = ClientMgr::Instance().RavadIvodUIController; hud && !hud->IsOpen())
    LevelWindows::Open(LevelWindows::Hud, UIWindowType::Fixed);
  level_.LevelStartTime = GameClock().DeviceTime();
  level_.SceneCtr->SetAllowClickDesk(true);
  level_.SceneCtr->RealStart();
  level_.IsStart = true;
  SendGuideEvent(HotelGGEventTypeEnum::LevelStart, level_.HotelLevelConfig->LevelId);
  // The player may have gone to another program while the goal was shown.
  if (const auto& hud = ClientMgr::Instance().RavadIvodUIController; hud && !World::Current().Focused())
    hud->Interrupt(false);
}

}  // namespace larkmoor
