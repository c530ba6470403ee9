#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/events/rivals/BoardList.h"
#include "game/events/rivals/EnterNameWindow.h"
#include "game/events/star_cup/RankListModel.h"
#include "game/events/star_cup/RankListTables.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

RankListModel& Cup() { return RankListModel::Instance(); }

void StartStage() {
  Cup().StarSubActivity();
  if (Cup().IsSubActivityStart()) RankListModel::OpenWindow();
}

// Closes a way into a stage once there is no more time for that.
class StageOffer {
 public:
  void Watch(UIWindow& window) {
    const bool open = Cup().IsNextSubActivityCanStart();
    if (std::exchange(open_, open) && !open) window.Leave();
  }

 private:
  bool open_ = false;
};

}  // namespace

// Invites to a stage.
class MergeRankingListDownLoadController : public UIWindow {
 public:
  void OnUpdate() override { offer_.Watch(*this); }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override { BindClick("Root/PlayButton", {this, &MergeRankingListDownLoadController::OnPlayBtn}); }

  void OnPlayBtn() {
    HasBoardName() ? StartStage() : void(UIManager::Instance().OpenWindow(StarCupWindows::Name));
    CloseWindowWithinUIMgr();
  }

  StageOffer offer_;
};
REGISTER_WINDOW(MergeRankingListDownLoadController, StarCupWindows::Start);

class MergeRankingListWaitingController : public EnterNameWindow {
 public:
  void OnUpdate() override { offer_.Watch(*this); }

 private:
  void OnNamed() override { StartStage(); }

  StageOffer offer_;
};
REGISTER_WINDOW(MergeRankingListWaitingController, StarCupWindows::Name);

// The board of a stage, and at its end the way to the chest.
class MergeRankingListController : public UIWindow {
 public:
  void OnUpdate() override {
    const int64_t left = Cup().GetSubActivityRemainTimeNumber();
    timer_->SetText(CommonUtils::FormatLongToTimeStr(left));
    if (left == 0 && running_->ActiveSelf()) Cup().IsOver() ? ShowEnd() : Leave();
    if (Activity::Now() >= refreshAt_) Refresh();
  }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    BindClick("Root/Side/Finished/ContinueButton", {this, &MergeRankingListController::OnContinue});
  }

  // The player's row begins where it was last seen.
  void OnOpenWindow(const OpenArgs&) override {
    LarkmoorBiManager::SendGameEvent(GameEventRankLiskPageOpen);
    if (!Cup().GetCurrentRankListBaseCfg()) return;
    list_->Show(Cup().Board().Rows(Cup().TakeShownScore()), RankListConfigManager::Instance().Rank);
    After(0.6f, [this] { list_->MoveTo(Cup().Board().Rows()); });
    PlanRefresh();
  }

  void PlanRefresh() {
    constexpr int64_t Minute = 60 * Activity::Second;
    const RankListBase* stage = Cup().GetCurrentRankListBaseCfg();
    refreshAt_ = stage ? Activity::Now() + stage->RefreshTime * Minute : INT64_MAX;
  }

  void Refresh() {
    list_->MoveTo(Cup().Board().Rows());
    PlanRefresh();
  }

  void ShowEnd() {
    const Leaderboard board = Cup().Board();
    const int place = board.Place();
    running_->SetActive(false);
    finished_->SetActive(true);
    GetItem<Text>("Root/Side/Finished/Place")
        ->SetText(board.score > 0 ? Localized("UI_starcup_place", place) : Localized("UI_starcup_no_place"));
    const bool wins = RankListConfigManager::Instance().Rank.PrizeFor(place);
    GetItem<Text>("Root/Side/Finished/Hint")
        ->SetText(Localized(!wins           ? "UI_starcup_lost"
                            : Cup().Prize() ? "UI_starcup_won"
                                            : "UI_starcup_paid"));
    Refresh();
  }

  void OnContinue() {
    Cup().FinishSubActivity();
    CloseWindowWithinUIMgr();
  }

  int64_t refreshAt_ = INT64_MAX;
  TransformBind<BoardList> list_{this, "Root/List"};
  TransformBind<SceneObject> running_{this, "Root/Side/Running"}, finished_{this, "Root/Side/Finished"};
  TransformBind<Text> timer_{this, "Root/Side/Running/Timer/Text"};
};
REGISTER_WINDOW(MergeRankingListController, StarCupWindows::Board);

}  // namespace larkmoor
