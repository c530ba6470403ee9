// The cook-off on the home screen.
#include "game/core/EventDispatcher.h"
#include "game/core/events/SceneEvents.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/events/frame/MergeFlight.h"
#include "game/events/rivals/EnterNameWindow.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/merge/view/MergeBadge.h"
#include "game/rewards/PrizeSource.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor::MarchCooking2022 {
namespace {

using enum HotelWorldGuideStepEnum;

Model& Cooking() { return Model::Instance(); }

void Enter() { UIManager::Instance().OpenWindow(HasBoardName() ? Kitchen : NameWindow); }

bool BringMerges() {
  const auto hud = UIMainGroupController::Instance();
  const Ref<SceneObject> button = hud ? hud->GetButton(ButtonType::MarchCooking2022) : Ref<SceneObject>();
  const int merges = button ? Cooking().BringMerges() : 0;
  if (merges == 0) return false;
  FlyMerges(merges, Assets::Get<Sprite>("cooking/bag"), button,
            [] { EventDispatcher::DispatchEvent(Events::NextCall); });
  return true;
}

bool GivesPrize(int showroomItem) {
  return Cooking().IsActivityOpened() && MarchCooking2022ConfigManager::Instance().Rank.Gives(showroomItem);
}

void Report(CommonOpsEventAction action, const ReportParams& params = {}) {
  BIManager::SendCommonOpsEvent(Cooking().ActivityType(), Cooking().ActivityId(), action, params);
}

void ReportEntry() {
  static bool reported = false;
  if (!reported && Cooking().IsActivityActive()) Report(CommonOpsEventAction::ShowEntry);
  reported |= Cooking().IsActivityActive();
}

// Shows the way into the kitchen.
Routine Check() {
  if (Cooking().TakeEnd()) Report(CommonOpsEventAction::Finish, {Cooking().Board().Place()});
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  if (!Cooking().IsActivityOpened() || guides.IsFinished(WorldGuide_MarchCooking2022_2) ||
      guides.IsFinished(WorldGuide_MarchCooking2022_3))
    co_return;
  guides.CheckGuide(WorldGuide_MarchCooking2022_1);
  co_await Frames{2};  // by then it is decided
  co_await WorldCheckModel::ShownIf(guides.CurrentStep() == WorldGuide_MarchCooking2022_1);
}

}  // namespace

REGISTER(
    HudEntry, .name = "MarchCooking2022", .type = ButtonType::MarchCooking2022, .icon = "cooking/icon",
    .label = "cooking_title", .shown = [] { return Cooking().IsActivityActive(); },
    .secondsLeft = [] { return Cooking().TimeLeft() / Activity::Second; },
    .badge = [] { return Cooking().WaitingBags(); }, .tap = Enter);
REGISTER(OnHudOpen, ReportEntry);
REGISTER(HomeCheck, "MarchCooking2022.Model.Check", Check);
REGISTER(AfterMergeStep, 4, BringMerges);
REGISTER(PrizeSource, .gives = GivesPrize, .open = Enter, .order = 3);
REGISTER(
    MergeBadge, .order = 2, .icon = "cooking/icon", .count = [] { return int(Cooking().IsActivityOpened()); });

}  // namespace larkmoor::MarchCooking2022
