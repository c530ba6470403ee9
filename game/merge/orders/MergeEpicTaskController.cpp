#include "game/merge/orders/MergeEpicTaskController.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/GameEventDispatcher.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "Merge/MergeEpicMission";
constexpr float PreviewSeconds = 2;

}  // namespace

REGISTER_WINDOW(MergeEpicTaskController, Path);

Ref<MergeEpicTaskController> MergeEpicTaskController::Instance() {
  return UIManager::Instance().GetUIWindow<MergeEpicTaskController>(Path);
}

Ref<SceneObject> MergeEpicTaskController::GetFirstEpicItem() const {
  return cards_->ActiveChildCount() > 0 ? cards_->Child(0) : nullptr;
}

void MergeEpicTaskController::OnInitWindowProperty(UIWindowProperty& property) {
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void MergeEpicTaskController::PrivateAwake() {
  preview_->Get<Button>()->onClick.Set(this, [this] { preview_->SetActive(false); });
}

void MergeEpicTaskController::OnOpenWindow(const OpenArgs&) {
  EpicTaskManager& epic = EpicTaskManager::Instance();
  epic.RefreshEpicTask();
  epic.SetNewFlag(false);
  GameEventDispatcher::Instance().Dispatch(TaskEvent::TASK_REFRESH);
  LarkmoorBiManager::SendGameEvent(GameEventEpictaskUiOpen);
  RefreshAllItem();
}

void MergeEpicTaskController::OnClickBgMask() {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

void MergeEpicTaskController::RefreshAllItem() {
  const EpicTaskManager& epic = EpicTaskManager::Instance();
  std::vector<EpicTaskManager::Order> orders = epic.Orders();
  std::ranges::stable_partition(orders, [&](const auto& order) { return epic.IsArrivalCount(order); });
  const auto cards = OrderLooks::Provide(cards_, "Merge/Orders/Epic", orders.size());
  for (size_t i = 0; i < orders.size(); ++i) RefreshItem(cards[i], orders[i]);
  GetItem("Root/NothingEpicGroup")->SetActive(orders.empty());
  GetItem("Root/MaxGroup")->SetActive(!orders.empty() && epic.IsFull());
  GetItem("Root/MoreGroup")->SetActive(!orders.empty() && !epic.IsFull());
  preview_->SetActive(false);
}

void MergeEpicTaskController::RefreshItem(const Ref<SceneObject>& card, const EpicTaskManager::Order& order) {
  const bool ready = EpicTaskManager::Instance().IsArrivalCount(order);
  OrderLooks::ShowGuest(*card->Find("Guest"), order.row->Image, ready);
  card->Find<Text>("NameText")->SetTerm(order.row->Author);
  card->Find<Text>("DescribeText")->SetTerm(order.row->Des);

  std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  const auto units = OrderLooks::Provide(card->Find("ArticleGroup"), "Merge/Orders/Demand", order.demands.size());
  for (size_t i = 0; i < units.size(); ++i) {
    const auto unit = units[i]->Get<MergePackageUnit>();
    const auto [id, count] = order.demands[i];
    if (IsMergeItem(id)) {
      unit->SetItemInfomation(id, MergePackageUnitType::epicTask);
      unit->SetTaskStatus(onBoard[id], count);
    } else {
      unit->SetReward({id, count}, MergePackageUnitType::notMergeIcon);
    }
  }

  const auto complete = card->Find("CompleteButton"), lacking = card->Find("DisableButton"),
             gift = card->Find("GifButton");
  complete->SetActive(ready);
  lacking->SetActive(!ready);
  complete->Get<Button>()->onClick.Set(this, [this, id = order.taskId] { OnCompeletTask(id); });
  lacking->Get<Button>()->onClick.Set(
      this, [lacking] { TipBoxController::ShowTip("EpicTask_UI_InsufficientItems", lacking); });
  gift->Get<Button>()->onClick.Set(this, [this, gift, row = order.row] { ShowPreview(*row, gift->WorldPosition()); });
}

// It makes way for the chest, and comes back after it.
void MergeEpicTaskController::OnCompeletTask(int taskId) {
  const auto afterChest = [] {
    UIManager::Instance().OpenWindowNew<MergeEpicTaskController>();
    AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_FinshTask);
  };
  if (!EpicTaskManager::Instance().CompeleteEpicTask(taskId, false, afterChest)) return;
  AudioManager::Instance().PlaySound("rva_task_complete");
  Leave();
}

void MergeEpicTaskController::ShowPreview(const EpicTaskItem& row, Vec2 point) {
  const ItemCounts awards = ItemData::Zip(row.Awards, row.AwardsCount);
  const auto units = OrderLooks::Provide(preview_, "Merge/Orders/Demand", awards.size());
  for (size_t i = 0; i < units.size(); ++i)
    units[i]->Get<MergePackageUnit>()->SetReward(awards[i], MergePackageUnitType::epicTaskAwards);
  constexpr Vec2 BesideTheChest{-0.55f, 0};
  preview_->SetWorldPosition(point + BesideTheChest);
  preview_->SetActive(true);
  Cancel("preview");
  Repeat("preview", PreviewSeconds, 0, [this] { preview_->SetActive(false); });
}

}  // namespace larkmoor
