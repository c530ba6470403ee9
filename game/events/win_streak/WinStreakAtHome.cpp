// The win streak on the home screen.
#include "game/events/win_streak/WinStreakActivityModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

WinStreakActivityModel& Streak() { return WinStreakActivityModel::Instance(); }

Routine CheckWinStreakGift() {
  if (Streak().CanGetReward()) co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(WinStreakWindows::Main));
}

Routine CheckWinStreak() {
  if (!Streak().CheckAutoPop()) co_return;
  const auto window = UIManager::Instance().OpenWindow(WinStreakWindows::Main);
  if (window) Streak().ReportAutoPop();
  co_await WorldCheckModel::Show(window);
}

}  // namespace

REGISTER(
    HudEntry, .name = "WinStreak", .type = ButtonType::WinStreak2020, .icon = "win_streak/icon",
    .label = "UI_win_streak_title", .shown = [] { return Streak().IsActivityOpened(); },
    .secondsLeft = [] { return Streak().GetActivityLeftTime() / 1000; },
    .badge = [] { return int(Streak().CanGetReward()); }, .window = WinStreakWindows::Main,
    .refresh = [](SceneObject&) { Streak().ReportEntry(); });
REGISTER(HomeCheck, "WorldCheckModel.CheckWinStreakGift", CheckWinStreakGift);
REGISTER(HomeCheck, "WorldCheckModel.CheckWinStreak", CheckWinStreak);

REGISTER(DebugCfg, DebugTab::Hotel, "设置连赢次数", "set win streak", "wins",
         [](DebugCall& call) { call.Show(Streak().Debug_SetWinTimes(call.Int(1))); });

}  // namespace larkmoor
