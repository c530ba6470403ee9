// The plumbing days on the home screen.
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/home/hud/HudEntry.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

MergePlumbingModel& Event() { return MergePlumbingModel::Instance(); }

void EnterBoard() {
  if (ClientMgr::Instance().IsStartPlay || !MergeManager::Instance().RefreshBoard(BoardType::plumbing)) return;
  UIMainGroupController::OnClickPlay();
  BIManager::SendCommonOpsEvent(Event().ActivityType(), Event().ActivityId(), CommonOpsEventAction::Play);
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

}  // namespace

REGISTER(
    HudEntry, .name = "Plumbing", .type = ButtonType::Plumbing, .icon = "plumbing/producer1",
    .shown = [] { return Event().IsActivityOpened(); },
    .secondsLeft = [] { return Event().GetActivityLeftTime() / Activity::Second; }, .tap = OnTap,
    .look = "MergePlumbing/HudButton");

}  // namespace larkmoor
