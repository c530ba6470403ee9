// The dish of the day on the home screen.
#include "game/events/level_rush/LevelRushActivityModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/story/DialogueModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

// Registers the HUD button and two home checks, all of which ask the model afresh. One check opens
// the window if a prize can be claimed. The other announces a run that has just begun, after a
// dialogue if one can be shown.
LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

Routine Open() { return WorldCheckModel::Show(UIManager::Instance().OpenWindow(LevelRushWindows::Main)); }

Routine CheckLevelRushPrize() {
  if (Rush().CanClaim()) co_await Open();
}

// Somebody tells of it first.
Routine CheckLevelRush() {
  // TakeBeginning clears its flag as it is read, so IsOpen comes first: while the event is closed,
  // || stops there and the news is kept.
  if (!Rush().IsOpen() || !Rush().TakeBeginning()) co_return;
  const auto told = std::make_shared<bool>(false);
  // If no dialogue is shown there is nothing to wait for, and the window opens at once.
  if (DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnFirstLevelRush, "", [told] { *told = true; },
                                                {}))
    co_await Until{[told] { return *told; }};
  co_await Open();
}

}  // namespace

REGISTER(
    HudEntry, .name = "LevelRush", .type = ButtonType::LevelRush, .icon = "level_rush/icon",
    .label = "UI_event_LevelRush_title", .shown = [] { return Rush().IsOpen(); },
    .secondsLeft = [] { return Rush().GetActivityLeftTime() / 1000; }, .badge = [] { return int(Rush().CanClaim()); },
    .window = LevelRushWindows::Main);
REGISTER(HomeCheck, "WorldCheckModel.CheckLevelRushPrize", CheckLevelRushPrize);
REGISTER(HomeCheck, "WorldCheckModel.CheckLevelRush", CheckLevelRush);

}  // namespace larkmoor
