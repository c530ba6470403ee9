/*
 * Draws a VideoLadder and keeps the picture in step by polling. The ladder's Count() is the truth,
 * while shownCount_ says how many cells are ticked off on screen; Refresh closes the gap four
 * times a second, after a press and when a video has ended. The button just calls Watch, and the
 * ladder itself pays and counts. Two subclasses supply the ladder and the status line, and must
 * have the ladder ready before the base's PrivateAwake, which asks for its placement.
 */
#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ads/AdPlacementMonitor.h"
#include "game/ads/AdTaskManager.h"
#include "game/ads/WatchVideoTaskModel.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/core/Utils.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/ui/lists/ScrollRectNavigation.h"

namespace larkmoor {
namespace {

// Merge items are looked up first and win if an id is in both tables. An id in neither gives an
// empty text, and a missing description leaves the name without a line break.
std::string Explanation(int id) {
  const auto both = [](const std::string& name, const std::string& use) {
    return use.empty() ? Localized(name) : Localized(name) + "\n" + Localized(use);
  };
  if (const MergeItem* item = MergeConfigManager::GetItemConfig(id)) return both(item->Name_key, item->Item_des);
  const HotelItemConfig* item = HotelConfigManager::Instance().GetData_ItemsConfig(id);
  return item ? both(item->Name, item->Desc) : "";
}

}  // namespace

// Shows a VideoLadder: its prizes in a row, and one button for the next video.
class VideoLadderWindow : public UIWindow {
 protected:
  using State = VideoLadder::State;

  virtual VideoLadder& Ladder() const = 0;
  virtual std::string Status(State state) const = 0;
  std::string ResetTime() const { return Utils::GetTimeString("%hh:%mm:%ss", Ladder().GetResetLeftTime()); }

  void PrivateAwake() override {
    watch_->onClick.Set(this, &VideoLadderWindow::OnClickWatch);
    AdRewardedVideoPlacementMonitor::Bind(watch_->Object(), Ladder().Placement());
    Repeat("refresh", RefreshSeconds, RefreshSeconds, [this] { Refresh(); });
  }

 private:
  static constexpr float RefreshSeconds = 0.25f, FillSeconds = 0.5f;

  void OnCloseWindow(bool) override { UIManager::Instance().CloseWindow("VexloUI/TipBox/TipBox"); }

  void OnOpenWindow(const OpenArgs&) override {
    // Comes before the cells are built, so that a ladder due for a new start is drawn with its new
    // count.
    Ladder().TryResetTask();
    BuildCells();
    Refresh();
  }

  void BuildCells() {
    list_->content->DestroyChildren();
    cells_.clear();
    // Steps taken before this are drawn as claimed straight away; the claim animation is for those
    // that come while the window is open.
    shownCount_ = Ladder().Count();
    for (int step = 0; step < Ladder().Steps(); ++step) {
      const ItemData prize = Ladder().Reward(step);
      const auto cell = cells_.emplace_back(Build("Ads/Step", list_->content));
      cell->SetName("Step" + std::to_string(step + 1));
      const auto card = cell->Find("Card");
      card->Find<Image>("Icon")->sprite = Rewards::Icon(prize.id);
      card->Find<Text>("CountText")->SetText(Rewards::AmountText(prize));
      card->Find("Crown")->SetActive(Ladder().IsSpecialReward(step));
      card->Get<Animator>()->Play(step < shownCount_ ? "claimed" : "ready");
      card->Get<Button>()->onClick.Set(
          [card, prize] { TipBoxController::ShowTipTop(Explanation(prize.id), card, 0, 70); });
      cell->Find<Text>("Stop/LevelText")->SetText(std::to_string(step + 1));
      cell->Find<Slider>("Progressbar")->SetValue(step < shownCount_);
    }
    MarkCells();
    After(0, [this] { Focus(0); });  // once they are laid out
  }

  // With two steps watched, cells 0 and 1 turn green and cell 2 gets the Next mark. Green wins
  // over the gold of a special prize, and once all are watched no cell is marked.
  void MarkCells() {
    for (int step = 0; step < std::ssize(cells_); ++step) {
      const bool got = step < shownCount_;
      const char* frame = got ? "ui/card_green" : Ladder().IsSpecialReward(step) ? "ui/card_gold" : "ui/card";
      cells_[step]->Find<Image>("Card")->sprite = Assets::Get<Sprite>(frame);
      cells_[step]->Find<Image>("Stop")->sprite = Assets::Get<Sprite>(got ? "ui/badge_green" : "ui/round_blue");
      cells_[step]->Find("Next")->SetActive(step == shownCount_);
    }
  }

  // On the step that was watched last.
  void Focus(float seconds) {
    if (cells_.empty()) return;
    // Before the first video the index would be -1, so the first cell is taken.
    const SceneObject& last = *cells_[size_t(std::max(shownCount_ - 1, 0))];
    const auto navigation = list_->Get<ScrollRectNavigation>();
    seconds > 0 ? navigation->ScrollToItem(last, seconds) : navigation->FocusOnItem(last);
  }

  void Refresh() {
    if (AdsManager::Instance().IsPlaying()) return;  // it shines through what is shown
    VideoLadder& ladder = Ladder();
    ladder.TryResetTask();
    // A higher count is ticked off cell by cell. A lower one means the ladder began anew, and
    // another number of steps means other prizes, so the row is rebuilt. Going from 2 to 3 ticks
    // one cell, from 5 to 0 rebuilds.
    if (ladder.Steps() != std::ssize(cells_) || ladder.Count() < shownCount_) BuildCells();
    while (shownCount_ < std::min(ladder.Count(), ladder.Steps())) TickOff(cells_[shownCount_++]);

    const State state = ladder.GetState();
    watch_->Object().SetActive(state == State::Ready);
    GetItem("Root/Button/LoadingButton")->SetActive(state == State::Loading);
    GetItem("Root/Button/UnavailableButton")->SetActive(state == State::Waiting);
    GetItem("Root/Button/Done")->SetActive(state == State::Done);
    wait_->SetText(Localized("UI_WatchAds_Waiting", Utils::GetTimeString("%mm:%ss", ladder.GetWaitLeftSecond())));
    status_->SetText(Status(state));
    timer_->SetText(ResetTime());
  }

  // shownCount_ has been raised by the time this runs, so MarkCells already paints this cell green
  // and moves the Next mark on. The list scrolls once the bar has filled.
  void TickOff(const Ref<SceneObject>& cell) {
    cell->Find<Animator>("Card")->Play("claim");
    cell->Find("Burst")->SetActive(true);
    MarkCells();
    SlideTo(cell->Find<Slider>("Progressbar"), 1, FillSeconds).Then(this, [this] { Focus(FillSeconds); });
  }

  void OnClickWatch() {
    // After the last step there is no cell to read a position from.
    if (shownCount_ >= std::ssize(cells_)) return;
    // The list is moved first, since the prize's starting point is read from the card's place
    // right after.
    Focus(0);
    Ladder().Watch(cells_[shownCount_]->Find("Card")->WorldPosition(), {this, [this](bool) { Refresh(); }});
    Refresh();
  }

  TransformBind<ScrollView> list_{this, "Root/MainGroup/ScrollView"};
  TransformBind<Button> watch_{this, "Root/Button/WatchButton"};
  TransformBind<Text> wait_{this, "Root/Button/UnavailableButton/Text"};
  TransformBind<Text> status_{this, "Root/DescribeText"};
  TransformBind<Text> timer_{this, "Root/TimerGroup/Text"};
  std::vector<Ref<SceneObject>> cells_;
  int shownCount_ = 0;  // cells that are ticked off
};

class WatchVideoUIController : public VideoLadderWindow {
  VideoLadder& Ladder() const override { return WatchVideoTaskModel::Instance(); }

  void PrivateAwake() override {
    DressForSeason(*this);
    VideoLadderWindow::PrivateAwake();
  }

  std::string Status(State state) const override {
    return state == State::Done ? Localized("UI_WatchAds_ResetAfrer", ResetTime()) : Localized("UI_WatchAds_WatchDes");
  }
};
REGISTER_WINDOW(WatchVideoUIController, WatchVideoTaskModel::Window);

class WatchVedioUIController : public VideoLadderWindow {
  VideoLadder& Ladder() const override { return AdTaskManager::Instance(); }

  void PrivateAwake() override {
    AdTaskManager::Instance().InitData();
    VideoLadderWindow::PrivateAwake();
  }

  std::string Status(State state) const override {
    // The order is that of VideoLadder::State, so Waiting, which is 2, takes UI_adstask_desc_03. A
    // new state needs its text at the matching place.
    constexpr const char* ByState[] = {"UI_adstask_desc_01", "UI_adstask_desc_02", "UI_adstask_desc_03",
                                       "UI_adstask_desc_04"};
    return Localized(ByState[int(state)]);
  }
};
REGISTER_WINDOW(WatchVedioUIController, AdTaskManager::Window);

}  // namespace larkmoor
