// The plumbing days on the home screen.
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideStep.h"
#include "game/guide/GuidesAtHome.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/PrizeSource.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

MergePlumbingModel& Event() { return MergePlumbingModel::Instance(); }

void Report(CommonOpsEventAction action) {
  BIManager::SendCommonOpsEvent(Event().ActivityType(), Event().ActivityId(), action);
}

void EnterBoard() {
  if (ClientMgr::Instance().IsStartPlay || !MergeManager::Instance().RefreshBoard(BoardType::plumbing)) return;
  UIMainGroupController::OnClickPlay();
  Report(CommonOpsEventAction::Play);
}

Routine CheckPlumbingStart() {
  if (Event().IsActivityOpened() && !Event().IsShowPlumbingInfo())
    co_await OfferGuideAtHome(HotelWorldGuideStepEnum::MergePlumbingStart);
}

// The introduction comes until the player has agreed to it.
void OnTap() {
  if (Event().IsShowPlumbingInfo()) return EnterBoard();
  UIManager::Instance().OpenWindow("MergePlumbing/MergePlumbingRv", {Callback<>([] {
                                     if (!Event().IsActivityOpened()) return;
                                     Event().SetShowPlumbingInfo();
                                     EnterBoard();
                                   })});
}

bool HasPrize(int itemId) {
  const auto& levels = MergePlumbingConfigManager::Instance().LevelList;
  return Event().IsActivityOpened() && std::ranges::any_of(levels, [&](const MergePlumbing::Level& level) {
           return std::ranges::count(level.ExhibitionRewardIds, itemId) > 0;
         });
}

}  // namespace

REGISTER(OnHudOpen, [] {
  if (Event().IsActivityOpened()) Report(CommonOpsEventAction::ShowEntry);
});
REGISTER(HomeCheck, "WorldCheckModel.CheckPlumbingStart", CheckPlumbingStart);
REGISTER(PrizeSource, .gives = HasPrize, .open = OnTap, .order = 5);
REGISTER(
    HudEntry, .name = "Plumbing", .type = ButtonType::Plumbing, .icon = "plumbing/producer1", .label = "plumbing_hud",
    .shown = [] { return Event().IsActivityOpened(); },
    .secondsLeft = [] { return Event().GetActivityLeftTime() / Activity::Second; }, .tap = OnTap,
    .look = "MergePlumbing/HudButton");

}  // namespace larkmoor
