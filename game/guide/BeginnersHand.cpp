#include "game/guide/BeginnersHand.h"

#include "engine/types/Type.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/config/HotelConfigManager.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/guides/GuideViews.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/guide/world/BoardSteps.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/MergeTaskItem.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/StarModel.h"

namespace larkmoor {
namespace {

constexpr double Hesitation = 1;  // seconds in which the player may find it alone

// The windows on the way, and what leads on in each.
constexpr std::pair<const char*, const char*> WaysOn[] = {
    {"VexloUI/BluePrint/blueprint", "BG"},
    {"VexloUI/LackOfStar/LackOfStar", "PlayButton"},
    {UINameConst::LevelObjUI, "PlayButtonGroup"},
    {"Home/UIDecorationNodeUnlock", "Unlock"},
};

bool HasWonLevel() { return ClientMgr::Instance().CurLevelId != HotelConst::MinLevelId; }

TaskManager& Orders() { return TaskManager::Instance(); }

// What waits in the room, if anything: the cleaning, a place that is earned, or one that a level's star pays for.
Ref<SceneObject> WorkInRoom() {
  const auto screen = UIDecorationMainController::I();
  Room* room = RoomManager::Instance().CurrentInRoom();
  if (!screen || !room) return {};
  if (room->NeedClean()) return Orders().IsFinishTaskById(Orders().GetFirstNodeTaskId()) ? screen->CleanBtn() : nullptr;
  Ref<UIBubble> bubble;
  for (const RoomNode& node : room->Nodes()) {
    const bool forStars = node.Status() == NodeStatus::Unlock && !Orders().FindRoomNodeTask(node.Id());
    if (node.Status() == NodeStatus::Own || (forStars && !bubble)) bubble = screen->GetBubble(node.Id());
  }
  return bubble ? &bubble->Object() : nullptr;
}

Ref<SceneObject> InOrders(const MergeTaskController& window) {
  std::vector<int> orders = Orders().GetCanCompleteTask();
  if (orders.empty()) orders = Orders().GetCurTasks();
  if (window.IsBusy()) return {};
  const auto card = orders.empty() ? nullptr : window.FindTaskItemByTaskId(orders.front());
  return card ? card->completeBtnTransform() : window.Find("Root/CloseBtn");
}

// Merging is left to the player.
Ref<SceneObject> OnBoard(const MergeMainController& board) {
  if (board.BackBtnTransform()->Find("redPointRoot")->Active()) return board.BackBtnTransform();
  const std::vector<int> ready = Orders().GetCanCompleteTask();
  const auto strip = MergeTaskTipsController::Instance();
  const auto hint = ready.empty() || !strip ? nullptr : strip->HintOf(ready.front());
  return hint ? hint->Find("Root") : board.rewardBtnTrans();
}

Ref<SceneObject> NextThing() {
  if (const auto focus = UIManager::Instance().GetCurrentFocusWindow()) {
    if (const auto orders = focus.As<MergeTaskController>()) return InOrders(*orders);
    for (const auto& [path, part] : WaysOn) {
      if (focus->WindowName() == path) return focus->Object().FindDeep(part);
    }
  }
  if (IsBoardInFront()) return OnBoard(*MergeMainController::Instance());
  if (UIDecorationMainController::CurrentStatus() == DecoStatus::Decorating)
    return UIDecorationMainController::I()->SelectPanel()->ConfirmSelectBtn();
  const auto hud = UIMainGroupController::Instance();
  if (!hud || hud->IsOut()) return {};
  const auto work = WorkInRoom();
  return work || HasWonLevel() ? work : hud->GoTinyGame();
}

bool CanBeTapped(const Ref<SceneObject>& object) {
  if (!object || !object->Active()) return false;
  const auto hits = Pointer::HitsAt(Screen::Current().ToCanvas(*object, object->LocalRect().Centre()));
  return !hits.empty() && hits.front()->Object().Under(object.Get());
}

}  // namespace

bool BeginnersHand::IsOnDuty() {
  const SceneType scene = SceneFsm::Instance().GetCurrSceneType();
  if (!HotelWorldGuideManager::Instance().OpenGuide || (scene != SceneType::Home && scene != SceneType::Merge))
    return false;
  const std::vector<int>& beginners = HotelConfigManager::Instance().Global().SoftGuideUnlockLevel;
  // Once the first level is won, it only shows what the star buys.
  const bool leads = !HasWonLevel() || (scene == SceneType::Home && StarModel::Instance().StarNumber() > 0);
  return leads && beginners.size() > 1 &&
         DecorationProgressAwardsManager::Instance().GetRoomDecoProgress() <= beginners[1];
}

void BeginnersHand::OnLateUpdate() {
  const bool quiet = IsOnDuty() && !HotelWorldGuideManager::Instance().IsRunning() &&
                     !SceneFsm::Instance().IsChanging() && !Pointer::Current().Pressed();
  Ref<SceneObject> next = quiet ? NextThing() : nullptr;
  if (!CanBeTapped(next)) next = nullptr;
  if (!(std::exchange(target_, next) == next)) since_ = GameClock().Time();
  if (!next || GameClock().Time() - since_ < Hesitation) {
    if (views_) views_->arrow->Hide();
    return;
  }
  if (!views_) views_ = GuideViews::Create();
  const Rect area = views_->BoundsOf(*next);
  views_->arrow->PointTo(area.Centre(), std::min(area.width, area.height) / 2);
}

// On the picture of a hand or arrow that a window has of its own: it makes way for those of the guides.
class SoftHint : public Component {
 public:
  RECORD(SoftHint)

  void OnLateUpdate() override {
    Get<Image>()->SetEnabled(!HotelWorldGuideManager::Instance().IsRunning() && !BeginnersHand::IsOnDuty());
  }
};
REGISTER_COMPONENT(SoftHint);

}  // namespace larkmoor
