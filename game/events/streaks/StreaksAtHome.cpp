// The level rush and the welcome back on the home screen.
#include "game/events/streaks/RecallModel.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

Routine CheckRecallLogin() {
  if (RecallModel::Instance().CheckAutoPopLogin())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("EventRecall/UIRecallLogin"));
}

Routine CheckRecallTask() {
  if (!RecallModel::Instance().CheckAutoPopTask()) co_return;
  const auto window = UIManager::Instance().OpenWindow("EventRecall/UIRecallTask");
  if (window) RecallModel::Instance().AutoPopTask();
  co_await WorldCheckModel::Show(window);
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckRecallLogin", CheckRecallLogin);
REGISTER(HomeCheck, "WorldCheckModel.CheckRecallTask", CheckRecallTask);

REGISTER(LoadingStep, "returning players", [] { RecallModel::Instance().Init(); });

}  // namespace larkmoor
