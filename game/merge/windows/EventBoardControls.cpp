#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/merge/board/BoardClock.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

// What the board's window has more on the board of an event: the event's button in place of the bag, and a notice that
// sends the player home when the event is over.
class EventBoardControls : public Component {
 public:
  RECORD(EventBoardControls)

  void OnWake() override {
    plumbing_->onClick.Set([] { UIManager::Instance().OpenWindow("MergePlumbing/MergePlumbingInformation"); });
    easter_->onClick.Set([] { UIManager::Instance().OpenWindow("EventApeilEaster2022/EasterInformation"); });
  }

  void OnEnable() override {
    board_ = MergeManager::Instance().boardType();
    plumbing_->Object().SetActive(board_ == BoardType::plumbing);
    bundle_->SetActive(board_ == BoardType::plumbing);
    easter_->Object().SetActive(board_ == BoardType::easter);
    if (board_ != BoardType::defaultBoard) Start(Watch());
  }

  void OnDisable() override {
    if (board_ == BoardType::easter) ShowEasterBubble(false);
  }

 private:
  Routine Watch() {
    MergePlumbingModel& plumbing = MergePlumbingModel::Instance();
    EasterModel& easter = EasterModel::Instance();
    for (bool over = false; !over;) {
      plumbing_->Find<Text>("Level")->SetText(std::to_string(plumbing.GetPlumbingLevel()));
      easter_->Find("redPoint")->SetActive(easter.IsHaveAvailabeTaskProgressAwards());
      co_await Seconds{1};
      if (Window()->uiAnimateType() == MergeMainController::AnimateType::hide) co_return;  // the player is leaving
      over = board_ == BoardType::plumbing ? TellIfOver(plumbing, "note_plumb_noticetext")
                                           : TellIfOver(easter, "Easter_EventEnd");
      if (board_ == BoardType::easter) ShowEasterBubble(!over && IsEasterBubbleDue());
    }
  }

  Ref<MergeMainController> Window() const { return Object().GetAbove<MergeMainController>(); }

  // A next run takes the board away as it begins.
  template <class Event>
  bool TellIfOver(Event& event, const char* text) {
    if (event.IsActivityOpened() && MergeManager::Instance().boardType() == board_) return false;
    const Callback<> goHome(Window().Get(), &MergeMainController::OnClickBackBtn);
    CommonUtils::OpenCommonConfirmWindow({.DescString = text, .OKCallback = goHome, .HasCloseButton = false});
    BIManager::SendCommonOpsEvent(event.ActivityType(), event.ActivityId(), CommonOpsEventAction::Finish);
    return true;
  }

  // It stays for a while, rests as long as its video does, and comes again.
  static bool IsEasterBubbleDue() {
    constexpr int TasksBefore = 5;
    constexpr eAdReward Video = eAdReward::E_EasterBubble;
    EasterModel& easter = EasterModel::Instance();
    AdLogicManager& ads = AdLogicManager::Instance();
    if (easter.GetFinishEasterTaskCount() < TasksBefore) return false;
    if (ads.GetRvCountLeft(Video) < 1 || ads.IsRewardedVideoInCD(Video)) return false;
    const auto age = [&] { return BoardClock::Since(easter.GetShowEasterBubbleTime()); };
    if (age() > easter.BubbleLiveTime() + ads.GetRewardedVideoCDinSeconds(Video)) {
      easter.SetShowEasterBubbleTime(BoardClock::Now());
    }
    return age() < easter.BubbleLiveTime();
  }

  static void ShowEasterBubble(bool shown) {
    constexpr char Bubble[] = "EventApeilEaster2022/EasterRewardBox";
    UIManager& windows = UIManager::Instance();
    if (!shown) windows.CloseWindow(Bubble);
    if (shown && !windows.GetUIWindow(Bubble)) windows.OpenWindow(Bubble);
  }

  TransformBind<Button> plumbing_{this, "ActivityBtn"};
  TransformBind<Button> easter_{this, "EasterActivityBtn"};
  TransformBind<SceneObject> bundle_{this, "BundleRoot"};
  BoardType board_ = BoardType::defaultBoard;
};
REGISTER_COMPONENT(EventBoardControls);

}  // namespace larkmoor
