// The star cup and the speed race on the home screen.
#include "game/events/races/RankListModel.h"
#include "game/events/races/SpeedRaceActivityModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"

namespace larkmoor {
namespace {

SpeedRaceActivityModel& Race() { return SpeedRaceActivityModel::Instance(); }

Routine CheckRankList() {
  RankListModel& cup = RankListModel::Instance();
  if (cup.IsActivityOpened() && cup.IsNextSubActivityCanStart() && cup.CanPopStartActivityWnd())
    co_await WorldCheckModel::Show(cup.PopStartActivityWnd());
}

Routine CheckFinishSpeedRace() {
  if (!Race().CheckCanFinishActivity()) co_return;
  Race().FinishActivity();
  co_await WorldCheckModel::ShownIf(true);
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckRankList", CheckRankList);
REGISTER(HomeCheck, "WorldCheckModel.CheckFinishSpeedRace", CheckFinishSpeedRace);
REGISTER(HomeCheck, "WorldCheckModel.CheckSpeedRaceLogin",
         [] { return WorldCheckModel::ShownIf(Race().TryPopLoginUI()); });
REGISTER(HomeCheck, "WorldCheckModel.CheckSpeedRaceMain",
         [] { return WorldCheckModel::ShownIf(Race().TryPopMainUI()); });
REGISTER(AfterMergeStep, 2, [] { return RankListModel::Instance().TryFlyStar(); });

REGISTER(LoadingStep, "the speed race", [] { Race().Init(); });

}  // namespace larkmoor
