// What the win streak has to do with the hotel's levels.
#include "engine/types/Json.h"
#include "game/config/MapTables.h"
#include "game/events/win_streak/WinStreakActivityModel.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"
#include "game/sdk/analytics/LevelInfo.h"

namespace larkmoor {
namespace {

WinStreakActivityModel& Streak() { return WinStreakActivityModel::Instance(); }

void BeginLevel(LevelState& level) {
  Streak().OnLevelStart(level.HotelLevelConfig->LevelId);
  level.GoldOrderCount += Streak().GetGoldenOrderCount();
}

LevelWarning Warn(const LevelState&, int) {
  if (!Streak().NeedWarning()) return {};
  return {WinStreakWindows::Warning, Streak().GetWinLevelContinuousAmount()};
}

void ReportLevel(const LevelState& level, BiEventBellcrest::LevelInfo& record) {
  if (!Streak().IsActivityOpened()) return;
  const std::map<std::string, std::string> data{
      {"activity_id", Streak().ActivityId},
      {"golden_orders_count", std::to_string(level.GoldOrderCount)},
      {"golden_orders_completed", std::to_string(level.FinishedGoldOrder)},
  };
  record.WinStreakLevel = Streak().GetWinLevelContinuousAmount();
  record.ActivityData = ToJson(data);
}

}  // namespace

REGISTER(
    LevelEvent, .order = 10, .onStart = BeginLevel,
    .onEnd = [](const LevelState&, bool won) { won ? Streak().OnLevelSuccess() : Streak().OnLevelFail(); },
    .onQuit = [] { Streak().OnLevelEnd(); }, .warning = Warn, .report = ReportLevel);

}  // namespace larkmoor
