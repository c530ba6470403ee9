// What the win streak and the level rush have to do with the hotel's levels.
#include "engine/types/Json.h"
#include "game/config/MapTables.h"
#include "game/events/streaks/LevelRushActivityModel.h"
#include "game/events/streaks/WinStreakActivityModel.h"
#include "game/flow/LoadingStep.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"
#include "game/sdk/analytics/LevelInfo.h"

namespace larkmoor {
namespace {

WinStreakActivityModel& Streak() { return WinStreakActivityModel::Instance(); }
LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

void BeginStreakLevel(LevelState& level) {
  Streak().OnLevelStart(level.HotelLevelConfig->LevelId);
  level.GoldOrderCount += Streak().GetGoldenOrderCount();
}

void ReportStreak(const LevelState& level, BiEventBellcrest::LevelInfo& record) {
  if (Streak().GetCurrentActivityId().empty()) return;
  const std::map<std::string, std::string> data{
      {"activity_id", Streak().GetCurrentActivityId()},
      {"golden_orders_count", std::to_string(level.GoldOrderCount)},
      {"golden_orders_completed", std::to_string(level.FinishedGoldOrder)},
  };
  record.WinStreakLevel = Streak().GetWinLevelContinuousAmount();
  record.ActivityData = ToJson(data);
}

void BeginRushLevel(LevelState& level) {
  const LevelRushTask* task = Rush().IsDoing() ? Rush().GetCurTask() : nullptr;
  if (!task) return;
  level.LevelRushOrderCount = level.RemainLevelRushOrder = task->AddNum();
  level.LevelRushSprite = task->FoodIconSprite();
}

void EndRushLevel(const LevelState& level, bool won) {
  if (won && Rush().IsDoing() && level.FinishedLevelRushOrder > 0) Rush().AddTargetNum(level.FinishedLevelRushOrder);
}

LevelWarning WarnOfRush(const LevelState& level, int) {
  if (!Rush().IsDoing() || level.FinishedLevelRushOrder < 1) return {};
  return {"EventLevelRush/LevelRushFailed", level.FinishedLevelRushOrder};
}

}  // namespace

REGISTER(
    LevelEvent, .order = 10, .onStart = BeginStreakLevel,
    .onEnd = [](const LevelState&, bool won) { won ? Streak().OnLevelSuccess() : Streak().OnLevelFail(); },
    .onQuit = [] { Streak().OnLevelEnd(); },
    .warning =
        [](const LevelState&, int) {
          return Streak().NeedWarning() ? LevelWarning{"WinStreak/UIWinStreakWarning"} : LevelWarning();
        },
    .report = ReportStreak);
REGISTER(LevelEvent, .order = 40, .onStart = BeginRushLevel, .onEnd = EndRushLevel, .warning = WarnOfRush);

FILL_HOOK(WantedFromLevels, []() -> SpritePtr {
  const bool wants = Rush().IsActivityOpened() && Rush().CanDo() && Rush().GetCurTask();
  return wants ? Rush().GetCurTask()->FoodIconSprite() : nullptr;
});

REGISTER(LoadingStep, "the level rush", [] { Rush().Init(); });
REGISTER(LoadingStep, "the win streak", [] { Streak().Init(); });

}  // namespace larkmoor
