// What the welcome has to do with the hotel's levels.
#include "engine/core/World.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/MapTables.h"
#include "game/core/LocalizationManager.h"
#include "game/events/frame/EventProgress.h"
#include "game/events/returning/RecallModel.h"
#include "game/events/returning/RecallTables.h"
#include "game/events/returning/RecallView.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/LoadingStep.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/windows/LevelResultController.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

RecallModel& Welcome() { return RecallModel::Instance(); }

// What each kind of task counts: its picture, and the task in words.
constexpr struct {
  const char *icon, *text;
  eConditionType goal;
} Looks[] = {
    {"coin", "UI_event_recall_task_04", eConditionType::Money},
    {"hotel/icon_likes", "UI_event_recall_task_02", eConditionType::Like},
    {"hotel/icon_smile", "UI_event_recall_task_03", eConditionType::Satisfaction},
    {"hotel/icon_map_key_mix", "UI_event_recall_task_05", eConditionType::MatchRoom},
    {"returning/icon_passlevel", "UI_event_recall_task_01", eConditionType::None},
};
const auto& LookOf(const Recall::RecallTask& task) { return Looks[task.ObjectiveType - 1]; }

// From the row of the result that it counts.
void FlyGain(const Ref<SceneObject>& widget, const Recall::RecallTask& task, int gained) {
  constexpr int Most = 8;
  const auto result = UIManager::Instance().GetUIWindow<LevelResultController>(UINameConst::LevelResult);
  if (!result || LookOf(task).goal == eConditionType::None) return;
  for (int i = 0; i < std::min(gained, Most); ++i) {
    EffectManager::Instance().FlySprite({.sprite = RecallView::Icon(task),
                                         .srcPos = result->RowOf(LookOf(task).goal)->WorldPosition(),
                                         .endTrans = widget,
                                         .delay = float(i) * 0.08f,
                                         .scaleTo = 0.5f});
  }
}

int ShowProgress(SceneObject& slot, UIScheduleSource source, int levelId) {
  constexpr float SecondsToCount = 2.5f, SecondsToFly = 1;  // the result lists what the level has brought
  const int today = Welcome().GetDay(), gained = Welcome().TakeNewProgress();
  const bool isResult = source == UIScheduleSource::LevelResult;
  const auto status = Welcome().TaskGetStatus(today);
  const int played = isResult ? ClientMgr::Instance().LastFightLevelId() : levelId;
  if ((status != RecallModel::TaskStatus::Doing && status != RecallModel::TaskStatus::Reach) ||
      HotelConfigManager::Instance().IsLoopLevelNotLastMap(played))
    return 0;
  const Recall::RecallTask* task = Welcome().GetConfigTask(today);
  const auto widget = EventProgress::Create(slot, {.icon = RecallView::IconPath(*task),
                                                   .done = Welcome().TaskProgress(today),
                                                   .total = task->ObjectiveValue,
                                                   .gained = isResult ? gained : 0,
                                                   .wait = isResult ? SecondsToCount + SecondsToFly : 0});
  if (!widget) return 0;
  if (isResult) widget->After(SecondsToCount, [widget, task, gained] { FlyGain(&widget->Object(), *task, gained); });
  return 1;
}

}  // namespace

std::string RecallView::IconPath(const Recall::RecallTask& task) { return ConfigSpritePath(LookOf(task).icon); }
std::string RecallView::Words(const Recall::RecallTask& task) {
  return Localized(LookOf(task).text, task.ObjectiveValue);
}

REGISTER(
    LevelEvent, .order = 50,
    .onStart =
        [](LevelState& level) {
          const int levelId = level.HotelLevelConfig->LevelId;
          if (Welcome().CountsFor(levelId)) Welcome().Report(CommonOpsEventAction::Play, {levelId});
        },
    .onEnd = [](const LevelState& level, bool won) { Welcome().OnLevelEnd(level, won); });
REGISTER(LoadingStep, "returning players", [] {
  RecallModel::Instance();  // from now on it waits for the server's word
  ControlCenterModel::Instance().RegisterSchedule(eSchedule::RecallTask, ShowProgress);
});

}  // namespace larkmoor
