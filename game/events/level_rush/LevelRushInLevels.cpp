// What the dish of the day has to do with the hotel's levels.
#include "engine/animation/Animator.h"
#include "engine/assets/Asset.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/frame/EventProgress.h"
#include "game/events/frame/LossWarning.h"
#include "game/events/level_rush/LevelRushActivityModel.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/LoadingStep.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

// Ties the model to the course of a level. At the start the level is told how many orders bring
// the material and which picture to show; at a win the finished ones are handed to the model. A
// progress bar and a loss warning show the same numbers to the player. Most of this is skipped
// unless the model says that the level at hand counts.
LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

SpritePtr Material() {
  const auto task = Rush().GetCurTask();
  return task ? Assets::Get<Sprite>(task->Icon()) : nullptr;
}

void BeginLevel(LevelState& level) {
  // A level that doesn't count keeps its fields as they were. Past this check GetCurTask is
  // dereferenced without a test, so IsDoing must imply a task.
  if (!Rush().IsDoing()) return;
  level.LevelRushOrderCount = level.RemainLevelRushOrder = Rush().GetCurTask()->AddNum();
  level.LevelRushSprite = Material();
}

void EndLevel(const LevelState& level, bool won) {
  // A lost level brings nothing, however many of its orders were finished.
  if (won) Rush().AddTargetNum(level.FinishedLevelRushOrder);
}

LevelWarning Warn(const LevelState& level, int) {
  // The empty warning stands for nothing to lose: with no material collected there is no reason to
  // warn.
  if (!Rush().IsDoing() || level.FinishedLevelRushOrder < 1) return {};
  return {LevelRushWindows::Warning, level.FinishedLevelRushOrder};
}

// Not from within a level, whose result it may stand beside.
void OpenFromProgress(const Ref<SceneObject>&) {
  if (!Rush().IsDoing() || ClientMgr::Instance().IsInTheGame) return;
  UIManager::Instance().CloseWindow(UINameConst::LevelObjUI);
  UIManager::Instance().OpenWindow(LevelRushWindows::Main);
}

int ShowProgress(SceneObject& slot, UIScheduleSource source, int /*levelId*/) {
  if (!Rush().IsDoing()) return 0;
  const auto task = Rush().GetCurTask();
  Rush().Report(CommonOpsEventAction::Play);
  // Returns 1 if a bar was made and 0 if not. TakeNew uses up what it returns, so it is asked for
  // the level result alone; any other source shows no gain and leaves it for that result.
  return bool(EventProgress::Create(slot, {.icon = task->Icon(),
                                           .done = task->GetNum(),
                                           .total = task->TargetNum(),
                                           .gained = source == UIScheduleSource::LevelResult ? Rush().TakeNew() : 0,
                                           .tap = OpenFromProgress}));
}

}  // namespace

REGISTER(LevelEvent, .order = 40, .onStart = BeginLevel, .onEnd = EndLevel, .warning = Warn);
// CanDo is asked here, not IsDoing, so the material is wanted even when the level at hand isn't
// the one that counts.
FILL_HOOK(WantedFromLevels, [] { return Rush().CanDo() ? Material() : nullptr; });
REGISTER(LoadingStep, "the level rush",
         [] { ControlCenterModel::Instance().RegisterSchedule(eSchedule::LevelRush, ShowProgress); });

class LevelRushFailedController : public LossWarning {
  void Show(int collected) override {
    GetItem<Text>("Root/Stage/Count")->SetText(Format("x{0}", collected));
    if (const SpritePtr material = Material()) GetItem<Image>("Root/Stage/Icon")->sprite = material;
  }
};
REGISTER_WINDOW(LevelRushFailedController, LevelRushWindows::Warning, Callback<>(), Callback<>(), 2);

}  // namespace larkmoor
