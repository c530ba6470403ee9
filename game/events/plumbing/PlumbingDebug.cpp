// The debug menu's tab of the plumbing days.
#include "game/core/Format.h"
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/MergePlumbingTaskManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

constexpr DebugTab Tab = DebugTab::Plumbing;

MergePlumbingModel& Open(const DebugCall& call) {
  MergePlumbingModel& event = MergePlumbingModel::Instance();
  if (!event.IsActivityOpened()) call.Refuse("the plumbing days aren't on");
  return event;
}

void ShowOrders(DebugCall& call) {
  std::string text;
  for (const TaskItemConfig& order : MergePlumbingTaskManager::Instance().GetCurTasks()) {
    text += Format("order {0}:", order.taskId);
    for (const auto [id, count] : order.Demands) text += Format(" {0} x {1}", count, id);
    text += "\n";
  }
  call.Show(text);
}

void ClearGuides() {
  using enum HotelWorldGuideStepEnum;
  for (const auto step : {MergePlumbingStart, MergePlumbingCombine1, MergePlumbingTask})
    HotelWorldGuideManager::Instance().ClearStep(step);
}

REGISTER(DebugCfg, Tab, "增加经验", "add plumbing stars", "stars", [](DebugCall& call) {
  const int stars = call.Int(1);
  if (stars < 0) call.Refuse("stars are never taken back");
  Open(call).AddPlumbingActivityExp(stars);
});
REGISTER(DebugCfg, Tab, "清除等级", "clear plumbing level", "",
         [](DebugCall&) { MergePlumbingModel::Instance().DebugClearLevel(); });
REGISTER(DebugCfg, Tab, "获取当前任务", "show plumbing orders", "", ShowOrders);
REGISTER(DebugCfg, Tab, "完成任务", "fill plumbing order", "order", [](DebugCall& call) {
  const int order = call.Int(1);
  Open(call);
  if (!MergePlumbingTaskManager::Instance().CompeletTask(order, true)) call.Refuse("it isn't a current order");
});
REGISTER(DebugCfg, Tab, "清除任务", "clear plumbing orders", "", [](DebugCall& call) {
  Open(call);
  MergePlumbingTaskManager::Instance().DebugClearTask();
});
REGISTER(DebugCfg, Tab, "清除棋盘", "clear plumbing board", "",
         [](DebugCall&) { MergePlumbingModel::Instance().DebugClearBoard(); });
REGISTER(DebugCfg, Tab, "清除引导", "clear plumbing guides", "", [](DebugCall&) { ClearGuides(); });
REGISTER(DebugCfg, Tab, "清除活动", "clear plumbing event", "", [](DebugCall& call) {
  MergePlumbingModel& event = Open(call);
  ClearGuides();
  event.DebugClearBoard();
  event.DebugClearLevel();
  MergePlumbingTaskManager::Instance().DebugClearTask();
});

}  // namespace
}  // namespace larkmoor
