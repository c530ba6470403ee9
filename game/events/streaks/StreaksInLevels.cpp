// What the level rush has to do with the hotel's levels.
#include "game/events/streaks/LevelRushActivityModel.h"
#include "game/flow/LoadingStep.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"

namespace larkmoor {
namespace {

LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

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

REGISTER(LevelEvent, .order = 40, .onStart = BeginRushLevel, .onEnd = EndRushLevel, .warning = WarnOfRush);

FILL_HOOK(WantedFromLevels, []() -> SpritePtr {
  const bool wants = Rush().IsActivityOpened() && Rush().CanDo() && Rush().GetCurTask();
  return wants ? Rush().GetCurTask()->FoodIconSprite() : nullptr;
});

REGISTER(LoadingStep, "the level rush", [] { Rush().Init(); });

}  // namespace larkmoor
