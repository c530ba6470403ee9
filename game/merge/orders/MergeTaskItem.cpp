#include "game/merge/orders/MergeTaskItem.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/UnlockManager.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/merge/view/VideoGifts.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/flights/EffectManager.h"

namespace larkmoor {
namespace {

constexpr int Cleaning = 0, Nothing = -1;

// The row of an order of the room's; an event's orders have others.
const Task* RoomTask(int taskId) {
  const bool ofRoom = MergeManager::Instance().boardType() == BoardType::defaultBoard;
  return ofRoom ? TaskManager::Instance().GetTaskById(taskId) : nullptr;
}

// What the order opens in the room: a place, or one of those two.
int EarnedBy(const Task* row) {
  if (!row) return Nothing;
  if (row->Design_point > 0) return row->Design_point;
  return row->Task_id == TaskManager::Instance().GetFirstNodeTaskId() ? Cleaning : Nothing;
}

// A star flies to what has been earned, and begins the work there.
void ShowInRoom(int earned) {
  const auto screen = UIDecorationMainController::I();
  if (!screen) return;
  Ref<SceneObject> goal = screen->CleanBtn();
  if (earned != Cleaning) {
    const auto bubble = screen->GetBubble(earned);
    goal = bubble ? &bubble->Object() : nullptr;
  }
  if (!goal || !goal->Active()) return;
  const auto begin = [screen, earned] {
    if (!SceneFsm::IsInHome()) return;
    earned == Cleaning ? screen->OnClickCleanBtn() : screen->OnClickBubbleByNode(earned);
  };
  EffectManager::Instance().FlyObject(EffectManager::StarTrail, {.srcPos = UIMainGroupController::GoToGamePos(),
                                                                 .endTrans = goal,
                                                                 .action = {screen.Get(), begin},
                                                                 .soundFlying = "sfx_ui_Common_Star"});
}

void LeadToRoom(int earned) {
  const auto board = MergeMainController::Instance();
  if (!board) return ShowInRoom(earned);
  const auto onCover = [board] {
    board->PlayUIAnimation(MergeMainController::AnimateType::hide);
    CurrencyUtils::Show(TopCurrencyType::None);
  };
  SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Home, {board.Get(), onCover},
                                                 [earned] { ShowInRoom(earned); });
}

void PointAtWayHome(const Image& picture) {
  const auto board = MergeMainController::Instance();
  if (!board) return;
  const float scale = picture.sprite ? picture.Object().Size().x / picture.sprite->size.x : 1;
  EffectManager::Instance().FlySprite({.sprite = picture.sprite,
                                       .srcPos = picture.Object().WorldPosition(),
                                       .endTrans = board->BackBtnTransform(),
                                       .action = {board.Get(), &MergeMainController::PlayFinishTaskTween},
                                       .scale = scale,
                                       .soundFlying = "sfx_ui_Common_Star"});
}

// Beginners are led to what they have earned; later they stay, and go when they like.
void AfterOrder(MergeTaskController& window, int earned, const Image& picture) {
  const bool beginner = !UnlockManager::IsOpen(UnlockManager::MergeUnlockType::AutoDecorateStopLevel);
  if (earned != Nothing && beginner) {
    window.source = EneterTaskViewSource::merge;  // no popup of the home is to come in between
    return window.CloseWindowWithinUIMgrNew(true, true, [earned] { LeadToRoom(earned); });
  }
  if (earned != Nothing) PointAtWayHome(picture);
  const bool advert = earned == Nothing && AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_FinshTask);
  if (!advert && !beginner && earned != Cleaning) VideoGifts::ShowMysteryBox();
}

}  // namespace

REGISTER_COMPONENT(MergeTaskItem);

void MergeTaskItem::OnWake() { button_->Get<Button>()->onClick.Set(this, &MergeTaskItem::OnCompleteTaskClick); }

void MergeTaskItem::Init(const TaskItemConfig& order) {
  if (const int before = std::exchange(order_, order).taskId; before != 0 && before != order.taskId)
    PunchScale(Find("ContentGroup"), 0.06f, 0.4f);
  const bool ready = MergeManager::Instance().IsEnoughCount(order.Demands);
  const auto window = Object().GetAbove<MergeTaskController>();
  Object().SetName("Task" + std::to_string(order.taskId));
  Find<Text>("ContentGroup/Words/TitleText")->SetTerm(order.taskName);
  OrderLooks::ShowGuest(*Find("ContentGroup/Guest"), OrderLooks::GuestOf(order), ready);
  OrderLooks::ShowTrade(Object(), order.Demands, order.Rewards, ready);
  Find("ContentGroup/MergeGuideArrow")
      ->SetActive(window->isForceShowGuide || (ready && UnlockManager::IsUnlockSoftGuide()));
  const Task* row = RoomTask(order.taskId);
  ShowChain(row);
  ShowPlace(row);
}

// Which of the orders that earn a place together this one is.
void MergeTaskItem::ShowChain(const Task* row) {
  const int count = row ? TaskManager::Instance().GetTaskGroupCount(row->Taskgroup_id) : 0;
  Find("ContentGroup/Progress")->SetActive(count >= 2);
  if (count < 2) return;
  Find<Text>("ContentGroup/Progress/BarText")->SetText(Format("{0}/{1}", row->Order, count));
  const auto steps = OrderLooks::Provide(Find("ContentGroup/Progress/Steps"), "Merge/Orders/Step", count);
  for (int i = 0; i < count; ++i) steps[i]->Find("Done")->SetActive(i < row->Order);
}

// What the chain works towards.
void MergeTaskItem::ShowPlace(const Task* row) {
  place_->SetActive(row);
  if (!row) return;
  const int earned = EarnedBy(row);
  RoomNode* node = RoomManager::Instance().GetNode(row->Taskgroup_id);
  const SpritePtr furniture = node && !node->Items().empty() ? node->Items().front().Icon() : nullptr;
  place_->Find<Image>("Icon")->sprite = earned == Cleaning ? ConfigSprite("broom")
                                        : furniture        ? furniture
                                                           : ConfigSprite("sofa");
  place_->Find("Shine")->SetActive(earned != Nothing);
}

void MergeTaskItem::OnCompleteTaskClick() {
  const auto window = Object().GetAbove<MergeTaskController>();
  if (window->IsBusy()) return;
  const TaskSource* source = TaskSource::Current();
  const ItemCounts demands = order_.Demands;
  if (!source || !source->fill || !MergeManager::Instance().IsEnoughCount(demands)) return window->GoMerge();

  const auto fromBoard = MergeFlyItemManager::FromBoard(demands);
  const Task* row = RoomTask(order_.taskId);
  Callback<> then;
  if (row)
    then = {this,
            [this, window, earned = EarnedBy(row)] { AfterOrder(*window, earned, *place_->Find<Image>("Icon")); }};
  window->HoldStill(then);
  const auto paid = source->fill(order_.taskId);
  if (!paid) return;
  OrderLooks::Celebrate(&Object(), demands, fromBoard, *paid);
}

}  // namespace larkmoor
