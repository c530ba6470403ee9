#include "game/merge/orders/MergeTaskController.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/UnlockManager.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeDailyTask.h"
#include "game/merge/orders/MergeTaskItem.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "Merge/MergeTask";

std::vector<TaskItemConfig> Orders() {
  const TaskSource* source = TaskSource::Current();
  return source ? source->current() : std::vector<TaskItemConfig>();
}

std::vector<TaskItemConfig> OrdersOfRoom() {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  if (room && room->IsComplete()) return {};
  const TaskManager& tasks = TaskManager::Instance();
  std::vector<TaskItemConfig> orders;
  for (int id : tasks.GetCurTasks()) orders.push_back(*tasks.GetTaskConfig(id));
  return orders;
}

}  // namespace

REGISTER_WINDOW(MergeTaskController, Path);
REGISTER(
    TaskSource, BoardType::defaultBoard, OrdersOfRoom, [](int taskId) { MergeTaskController::Open(taskId); },
    [](int taskId) { return TaskManager::Instance().CompleteTask(taskId); });

Ref<MergeTaskController> MergeTaskController::Instance() {
  return UIManager::Instance().GetUIWindow<MergeTaskController>(Path);
}

Ref<MergeTaskController> MergeTaskController::Open(int taskId) {
  const auto window = UIManager::Instance().OpenWindowNew<MergeTaskController>();
  if (window) window->MoveToTaskId(taskId);
  return window;
}

void MergeTaskController::OnInitWindowProperty(UIWindowProperty& property) {
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void MergeTaskController::OnPrivateAwake() {
  scrollRect = GetItem<ScrollView>("Root/Strip");
  closeBtn_->Get<Button>()->onClick.Set(this, &UIWindow::Leave);
  OrderRules::CatchUp();
  if (MergeManager::Instance().boardType() == BoardType::defaultBoard &&
      UnlockManager::IsOpen(UnlockManager::MergeUnlockType::dailyTask))
    dailytaskItem_ = AddGameItem("Merge/MergeDailyTask", 0);
  GameEventDispatcher::Instance().AddListener(TaskEvent::TASK_REFRESH, this, &MergeTaskController::Refresh);
}

void MergeTaskController::OnOpenWindow(const OpenArgs& args) {
  const bool atHome = SceneFsm::IsInHome();
  source = atHome ? EneterTaskViewSource::main : EneterTaskViewSource::merge;
  isForceShowGuide = args.IsTrue(1);
  Refresh();
  MoveToTaskGroup(args.Get<int>(0));
}

void MergeTaskController::OnCloseWindow(bool) {
  if (source == EneterTaskViewSource::main) EventDispatcher::DispatchEvent(Events::StartCheck);
}

void MergeTaskController::OnClickBgMask() {
  if (IsBusy()) return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_ClickButton");
  Leave();
}

void MergeTaskController::Refresh() {
  if (isInCompleteTaskCd_) return;
  datas_ = Orders();
  totalCount = int(datas_.size()) + bool(dailytaskItem_);
  RefreshOrInitData();
}

void MergeTaskController::OnRefreshData() {
  if (dailytaskItem_) dailytaskItem_->Get<MergeDailyTask>()->Init();
  for (const TaskItemConfig& order : datas_) FindTaskItemByTaskId(order.taskId)->Init(order);
}

int MergeTaskController::IndexOf(int taskId) const {
  const auto found = std::ranges::find(datas_, taskId, &TaskItemConfig::taskId);
  return found == datas_.end() ? -1 : int(found - datas_.begin()) + bool(dailytaskItem_);
}

Ref<MergeTaskItem> MergeTaskController::FindTaskItemByTaskId(int taskId) const {
  const auto card = GetSceneObjectByIndex(IndexOf(taskId));
  return card ? card->Get<MergeTaskItem>() : nullptr;
}

void MergeTaskController::MoveToTaskId(int taskId) { MoveToIndex(std::max(IndexOf(taskId), 0)); }

void MergeTaskController::MoveToTaskGroup(int nodeId) {
  for (const Task* row : TaskManager::Instance().GetTaskGroup(nodeId)) {
    if (IndexOf(row->Task_id) >= 0) return MoveToTaskId(row->Task_id);
  }
}

void MergeTaskController::HoldStill(Callback<> then) {
  isInCompleteTaskCd_ = true;
  closeBtn_->SetActive(false);
  GetItem<CanvasGroup>("Root")->blocksTouches = false;  // an item's page would stay open over the room
  After(OrderLooks::CelebrationSeconds, [this, self = Ref(this), then] {
    isInCompleteTaskCd_ = false;
    closeBtn_->SetActive(true);
    GetItem<CanvasGroup>("Root")->blocksTouches = true;
    then();
    if (!self || IsClosing()) return;  // hidden behind an item's page, it goes at once
    if (Orders().empty() && !dailytaskItem_) return Leave();
    Refresh();
  });
}

void MergeTaskController::GoMerge() {
  const bool atHome = std::exchange(source, EneterTaskViewSource::merge) == EneterTaskViewSource::main;
  CloseWindowWithinUIMgrNew(true, !atHome);
  if (atHome) UIMainGroupController::ClickOnGotoGame();
}

}  // namespace larkmoor
