/*
 * Lists the current orders in a window and lets them be filled from there. Opening it runs
 * Refresh, which sorts the ids, gets a sheet for each and has Show fill it. A sheet's button
 * completes its order and calls Refresh again, so the list follows the orders that this opens.
 */
#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/Rewards.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The current orders in words, those that can be filled first. Only the debug menu opens it.
class TaskMainController : public UIWindow {
  void OnOpenWindow(const OpenArgs&) override { Refresh(); }

  static bool IsReady(int taskId) { return std::ranges::count(TaskManager::Instance().GetCanCompleteTask(), taskId); }

  void Refresh() {
    std::vector<int> ids = TaskManager::Instance().GetCurTasks();
    // The split is stable, so both halves keep the display order that GetCurTasks gave them.
    std::ranges::stable_partition(ids, IsReady);
    const auto sheets = OrderLooks::Provide(list_, "Task/TaskShowSheet", ids.size());
    // The pointer needs no check: GetCurTasks leaves out ids without a row.
    for (size_t i = 0; i < ids.size(); ++i) Show(sheets[i], *TaskManager::Instance().GetTaskConfig(ids[i]));
  }

  void Show(const Ref<SceneObject>& sheet, const TaskItemConfig& order) {
    std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
    std::string demands;
    for (const auto [id, count] : order.Demands) {
      if (const MergeItem* item = MergeConfigManager::GetItemConfig(id))
        demands += Localized("order_list_demand", Localized(item->Name_key), item->Level, onBoard[id], count) + "\n";
    }
    sheet->Find<Text>("TitleText")->SetTerm(order.taskName);
    sheet->Find<Text>("Demands")->SetText(demands);
    OrderLooks::ShowChips(sheet->Find("Rewards"), order.Rewards);
    const auto button = sheet->Find<Button>("Button");
    button->SetInteractable(IsReady(order.taskId));
    button->onClick.Set(this, [this, sheet, id = order.taskId] {
      // CompleteTask has already granted the pay, so Fly just shows it. If the demands are no
      // longer there it returns nothing, and Refresh then corrects the button.
      if (const auto paid = TaskManager::Instance().CompleteTask(id)) Rewards::Fly(*paid, sheet->WorldPosition());
      Refresh();
    });
  }

  TransformBind<SceneObject> list_{this, "Root/List/Viewport/Content"};
};

REGISTER_WINDOW(TaskMainController, "Task/TaskMain");
REGISTER(DebugCfg, DebugTab::MergeTasks, "任务列表", "list orders", "", [](DebugCall& call) {
  // The path has to match the one the window is registered under.
  UIManager::Instance().OpenWindow("Task/TaskMain");
  call.CloseMenu();
});

}  // namespace larkmoor
