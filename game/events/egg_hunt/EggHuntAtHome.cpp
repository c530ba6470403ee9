// The egg hunt on the home screen.
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/flow/HudEntry.h"
#include "game/home/story/DialogueModel.h"
#include "game/rewards/PrizeSource.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

EasterModel& Hunt() { return EasterModel::Instance(); }

void OpenHunt() { UIManager::Instance().OpenWindow("EventApeilEaster2022/EasterInformation"); }

// The first time, somebody tells what has happened in the garden.
void OnTapEntry() {
  if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnUnlockEaster, "9999", OpenHunt, {})) OpenHunt();
}

}  // namespace

REGISTER(OnHudOpen, [] {
  if (Hunt().IsActivityOpened())
    BIManager::SendCommonOpsEvent(Hunt().ActivityType(), Hunt().ActivityId(), CommonOpsEventAction::ShowEntry);
});
REGISTER(
    HudEntry, .name = "EggHunt", .type = ButtonType::easter, .icon = "egg_hunt/hunt_egg", .label = "egg_hunt_hud",
    .shown = [] { return Hunt().IsActivityOpened(); },
    .secondsLeft = [] { return Hunt().GetActivityLeftTime() / Activity::Second; },
    .badge = [] { return int(Hunt().IsHaveAvailabeTaskProgressAwards()); }, .tap = OnTapEntry,
    .look = "EventApeilEaster2022/HudButton");
REGISTER(
    PrizeSource,
    .gives =
        [](int item) {
          const auto& pieces = MergeEasterConfigManager::Instance().CollectionList;
          return Hunt().IsActivityOpened() && pieces.Find(&MergeEaster::Collection::Item, item);
        },
    .open = OpenHunt, .order = 1);

}  // namespace larkmoor
