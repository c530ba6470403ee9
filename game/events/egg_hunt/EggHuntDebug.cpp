// The debug menu's tab of the egg hunt.
#include "game/ads/AdLogicManager.h"
#include "game/core/Format.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

constexpr DebugTab Eggs = DebugTab::Easter;

EasterModel& OpenHunt(const DebugCall& call) {
  EasterModel& hunt = EasterModel::Instance();
  if (!hunt.IsActivityOpened()) call.Refuse("the egg hunt isn't on");
  return hunt;
}

EasterTaskManager& EggOrders(const DebugCall& call) {
  OpenHunt(call);
  EasterTaskManager::Instance().Init();
  return EasterTaskManager::Instance();
}

void ShowEggOrders(DebugCall& call) {
  std::string text;
  for (const TaskItemConfig& order : EggOrders(call).GetCurTasks()) {
    text += Format("order {0}:", order.taskId);
    for (const auto [id, count] : order.Demands) text += Format(" {0} x {1}", count, id);
    text += "\n";
  }
  call.Show(text);
}

REGISTER(DebugCfg, Eggs, "增加复活蛋", "add hunt eggs", "eggs", [](DebugCall& call) {
  const int eggs = call.Int(1);
  OpenHunt(call).AddEasterEgg(eggs);
  call.CloseMenu();
});
REGISTER(DebugCfg, Eggs, "清除棋盘", "clear egg board", "", [](DebugCall& call) {
  OpenHunt(call).DebugClear();
  call.CloseMenu();
});
REGISTER(DebugCfg, Eggs, "清除购买记录", "clear egg purchases", "", [](DebugCall& call) {
  OpenHunt(call).Run().boughtCollections.Clear();
  call.CloseMenu();
});
REGISTER(DebugCfg, Eggs, "清除领奖记录", "clear egg boxes", "", [](DebugCall& call) {
  EggOrders(call).DebugClearEasterTaskAwards();
  call.CloseMenu();
});
REGISTER(DebugCfg, Eggs, "查看任务", "show egg orders", "", ShowEggOrders);
REGISTER(DebugCfg, Eggs, "完成任务", "fill egg order", "order", [](DebugCall& call) {
  const int order = call.Int(1);
  if (!EggOrders(call).CompleteTask(order, true)) call.Refuse("it isn't a current order");
  ShowEggOrders(call);
});
REGISTER(DebugCfg, Eggs, "设置完成任务数", "set filled egg orders", "count", [](DebugCall& call) {
  const int count = call.Int(1);
  if (count < 0) call.Refuse("it can't be less than none");
  EggOrders(call).DebugSetEasterTaskCount(count);
});
REGISTER(DebugCfg, Eggs, "清除任务", "clear egg orders", "",
         [](DebugCall& call) { EggOrders(call).DebugClearEasterTask(); });
REGISTER(DebugCfg, Eggs, "复活节广告次数", "count egg videos", "", [](DebugCall& call) {
  AdLogicManager& ads = AdLogicManager::Instance();
  call.Show(Format("Product_RV_Count:{0},Bubble_RV_Count:{1}", ads.GetRvCountLeft(eAdReward::E_EasterSpeedUpProduct),
                   ads.GetRvCountLeft(eAdReward::E_EasterBubble)));
});

}  // namespace
}  // namespace larkmoor
