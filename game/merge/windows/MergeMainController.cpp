#include "game/merge/windows/MergeMainController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/DailyRVModel.h"
#include "game/config/ConfigSprite.h"
#include "game/flow/BlurBackground.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/BoardArrival.h"
#include "game/merge/windows/MergeClickTips.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

using UnlockManager::MergeUnlockType;

MergeManager& Model() { return MergeManager::Instance(); }

// Places that are earned and not yet furnished, and the cleaning.
int CountOpenWork(Room& room) {
  if (room.IsComplete()) return 0;
  const TaskManager& tasks = TaskManager::Instance();
  int count = room.NeedClean() && tasks.IsFinishTask(tasks.GetFirstNodeTaskId(), room.Id());
  for (const RoomNode& node : room.Nodes()) count += node.Status() == NodeStatus::Own;
  return count;
}

void ShowBadge(const Ref<SceneObject>& badge, int count) {
  badge->SetActive(count > 0);
  badge->Get<Text>()->SetText(std::to_string(count));
}

}  // namespace

// A part of the board's window that comes in from beyond the screen's edge: `| SlidingControl from=0,120`.
class SlidingControl : public Component {
 public:
  RECORD(SlidingControl)
  FIELD(from, Vec2);

  void Park() {
    slide_.Kill();
    Object().SetPosition(Home() + from);
  }

  void Slide(bool in) {
    constexpr float Time = MergeMainController::animationTime;
    slide_.Kill();
    slide_ =
        in ? Move(this, Home(), Time).Ease(Ease::OutCubic) : Move(this, Home() + from, Time / 2).Ease(Ease::InQuad);
  }

 private:
  Vec2 Home() {
    if (!home_) home_ = Object().Position();
    return *home_;
  }

  std::optional<Vec2> home_;
  Tween slide_;
};
REGISTER_COMPONENT(SlidingControl);

Ref<MergeMainController> MergeMainController::Instance() {
  return UIManager::Instance().GetOpenedWindowByPath<MergeMainController>(UINameConst::MergeMain);
}

void MergeMainController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  GetItem<MergeBoard>("Root/Board")->AddEventObject(bag_);
  back_->Get<Button>()->onClick.Set(this, &MergeMainController::OnClickBackBtn);
  reward_->Get<Button>()->onClick.Set(this, &MergeMainController::OnClickRewardBtn);
  bag_->Get<Button>()->onClick.Set(this, [] { UIManager::Instance().OpenWindow("Merge/MergePackage"); });

  GameEventDispatcher& bus = GameEventDispatcher::Instance();
  bus.AddListener(MergeEvent::MERGE_BOARD_DRAGIN, this, &MergeMainController::OnMergeBoardDragIn);
  bus.AddListener(MergeEvent::MERGE_BOARD_POINTERUP, this, &MergeMainController::OnMergeBoardPointerUp);
  bus.AddListener(MergeEvent::MERGE_REWARD_REFRESH, this, &MergeMainController::RefreshRewards);
}

void MergeMainController::OnOpenWindow(const OpenArgs&) {
  GetItem<Image>("Root/BG")->sprite = ConfigSprite(Model().Kind().Looks().backdrop);
  ClientMgr::Instance().IsInTheGame = true;
  BIDataCollectManager::Instance().SaveTotalLife();
  if (std::exchange(DialogueModel::Instance().iscontinuousEnterGame, false)) {
    LarkmoorBiManager::SendGameEvent(GameEventFteGuide34);
  }
  if (const Room* room = RoomManager::Instance().CurrentInRoom()) TaskManager::Instance().Init(room->Id());
  MergeDailyTaskManager::Instance().ResetDailyTask(false);
  Model().bag.FreeVipBagItems();
  MergeEvent::Raise(TaskEvent::TASK_REFRESH);
  ShowEventControls();
  RefreshRewards();
  RefreshCountText();

  StopRoutines();
  Start(FollowGates());
  arrival_ = Start(Arrive());
}

void MergeMainController::OnCloseWindow(bool) {
  slide_ = AnimateType::hide;
  if (eventControls_) eventControls_->Destroy();  // or they would wake with the next board
  ClientMgr::Instance().IsInTheGame = false;
  BIDataCollectManager::Instance().SaveTotalLife();
}

void MergeMainController::OnAndroidBackDown() { back_->Get<Button>()->Click(); }

Routine MergeMainController::Arrive() {
  for (const auto& control : Object().GetAll<SlidingControl>(true)) control->Park();
  FadeStoreroom(0, 0);
  co_await Frames{5};  // the first ones are long, and would swallow the slide
  PlayUIAnimation(AnimateType::show);
  UIManager::Instance().OpenWindow(UINameConst::UICurrencyGroup, UIWindowType::Fixed);  // anew, so in front of this
  CurrencyUtils::Show(TopCurrencyType::AllExceptWand, false, true);
  co_await Seconds{animationTime};
  co_await BoardArrival::CheckForceGuide();
}

Routine MergeMainController::FollowGates() {
  for (;;) {
    bag_->SetActive(Model().boardType() == BoardType::defaultBoard &&
                    UnlockManager::IsOpen(MergeUnlockType::InventoryUnlockLevel));
    tipsTrans()->SetActive(UnlockManager::IsOpen(MergeUnlockType::shop));
    GetItem("Root/RVButton")->SetActive(DailyRVModel::Instance().GetOpenStatus());
    co_await Seconds{1};
  }
}

void MergeMainController::PlayUIAnimation(AnimateType type) {
  slide_ = type;
  if (type == AnimateType::hide) arrival_.Stop();
  FadeStoreroom(type == AnimateType::show ? 1 : 0, animationTime / 2);
  for (const auto& control : Object().GetAll<SlidingControl>(true)) control->Slide(type == AnimateType::show);
}

// The storeroom takes the place of the blurred room; where there is no blur, it always stands.
void MergeMainController::FadeStoreroom(float alpha, float seconds) {
  if (!BlurBackground::IsSupport()) return;
  const Ref<SceneObject> storeroom = GetItem("Root/BG");
  KillTweens(storeroom);
  Tween fade = Fade(storeroom, alpha, seconds);
  if (seconds == 0) fade.Complete();
}

void MergeMainController::OnClickBackBtn() {
  const HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  if (guides.IsInForceGuideDuration() || guides.HoldsPlayer() || slide_ == AnimateType::hide) return;
  PlayUIAnimation(AnimateType::hide);
  CurrencyUtils::Show(TopCurrencyType::None, false, true);
  SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Home, {}, {}, {1});
}

void MergeMainController::RefreshCountText() {
  Room* room = RoomManager::Instance().CurrentInRoom();
  ShowBadge(back_->Find("redPointRoot"), room ? CountOpenWork(*room) : 0);
}

void MergeMainController::PlayFinishTaskTween() {
  RefreshCountText();
  back_->Get<Animator>()->Play("MergeMain_btn");
}

void MergeMainController::ShowEventControls() {
  if (const std::string_view controls = Model().Kind().Controls(); !controls.empty())
    eventControls_ = Build(controls, GetItem("Root/Events"));
}

Ref<SceneObject> MergeMainController::eventBtnTrans() const {
  return eventControls_ ? eventControls_->Find("ActivityBtn") : Ref<SceneObject>();
}

void MergeMainController::OnClickRewardBtn() {
  const Ref<MergeBoard> board = MergeBoard::Instance();
  if (!board || !board->IsLive()) return;
  if (const MergeAnswer placed = Model().rewards.Place(); !placed) {
    return ExplainRefusal(placed.reason, reward_);
  }
  MergeClickTips::Instance()->SetNoFoucsStatus();
  // Who has found it alone needs no lesson.
  constexpr auto Lesson = HotelWorldGuideStepEnum::MergeGameBoxRewardBag;
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  if (!guides.IsRunning() && !guides.CompletionCount(Lesson)) guides.SaveStep(Lesson);
}

void MergeMainController::RefreshRewards() {
  const int count = Model().rewards.GetRewardCount();
  reward_->SetActive(count > 0);
  ShowBadge(reward_->Find("CountBG"), count);
  if (count > 0)
    reward_->Find<Image>("Icon")->sprite = MergeConfigManager::GetItemSprite(Model().rewards.GetRewardItem());
}

void MergeMainController::OnMergeBoardDragIn(Ref<SceneObject> area) {
  const bool over = area == bag_.Get() && !HotelWorldGuideManager::Instance().IsInForceGuideDuration();
  Scale(bag_->Find("Icon"), over ? 1.35f : 1, 0.12f);
}

void MergeMainController::OnMergeBoardPointerUp(Ref<SceneObject> area) {
  OnMergeBoardDragIn({});
  if (area != bag_.Get()) return;
  if (const MergeAnswer stored = Model().bag.Store(MergeBoard::Instance()->activeIndex); !stored) {
    return ExplainRefusal(stored.reason, bag_);
  }
  bag_->Get<Animator>()->Play("MergeMain_btn");
  AudioManager::Instance().PlaySound("sfx_ui_Common_Item_down");
}

REGISTER_WINDOW(MergeMainController, UINameConst::MergeMain);

}  // namespace larkmoor
