/*
 * Shows the gifts that can still be taken as a row of cells, of which the first alone can be
 * pressed. A press hands over to DailyRVModel's Collect. The window ignores what the answer says:
 * Refresh, which runs four times a second, compares the model's current index with that of the
 * first cell, and once the model is ahead, UnLockNext removes that cell and moves the rest up.
 * busy_ bars presses and further removals meanwhile. The shop's refresh event rebuilds the row
 * from nothing, as opening does.
 */
#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ads/AdPlacementMonitor.h"
#include "game/ads/DailyRVModel.h"
#include "game/config/AdTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/AdEvents.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/Utils.h"
#include "game/ui/Dialogs.h"
#include "game/ui/ItemText.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The daily video shop: the gift that is next, and the two behind it.
class UIDailyRVController : public UIWindow {
  static constexpr float RefreshSeconds = 0.25f, RetireSeconds = 0.3f, SlideSeconds = 0.5f;
  static constexpr float CellStep = 250, WaitingScale = 0.86f, SingleIconScale = 1.3f;

  struct Cell {
    int index;  // in the list
    const RVshopResource* entry;
    Ref<SceneObject> object;
    Ref<Button> button;
  };

  static DailyRVModel& Shop() { return DailyRVModel::Instance(); }

  void PrivateAwake() override {
    EventDispatcher::Instance().AddEventListener(Events::M3_RV_SHOP_REFRESH, this, &UIDailyRVController::RefreshItems);
    Repeat("refresh", RefreshSeconds, RefreshSeconds, [this] { Refresh(); });
  }

  void OnOpenWindow(const OpenArgs&) override {
    Shop().UpdateRVShopState();
    RefreshItems();
  }

  void RefreshItems() {
    // A removal under way holds an object that is about to be destroyed, so it has to stop first.
    // It can then no longer clear busy_, which is why that is done here.
    StopRoutines();
    strip_->DestroyChildren();
    cells_.clear();
    busy_ = false;
    const auto entries = Shop().GetCurRVShopList();
    const int current = Shop().CurRvShopElementIdx();
    // The total also counts gifts before the current one, while cells begin there, so the
    // difference is what has been taken. Of nine entries with the sixth not takeable and the
    // current index at 3, eight count and five get cells, so three are taken.
    total_ = int(std::ranges::count_if(entries, DailyRVModel::CanBeTaken));
    for (int index = current; index < std::ssize(entries); ++index) {
      if (DailyRVModel::CanBeTaken(entries[index])) AddCell(index, *entries[index]);
    }
    Arrange(0);
    Refresh();
  }

  void AddCell(int index, const RVshopResource& entry) {
    const auto cell = Build("Ads/ShopCell", strip_.Get());
    cell->SetName("item" + std::to_string(index));
    const Rewards::Items items = ItemData::Zip(entry.RewardID, entry.Amount);
    for (const ItemData& item : items) {
      const auto shown = Build("Ads/ShopReward", cell->Find("Rewards"));
      shown->Find<Image>("RewardIcon")->sprite = Rewards::Icon(item.id);
      shown->Find<Text>("Text")->SetText(Rewards::AmountText(item));
      if (items.size() == 1) shown->SetScale(SingleIconScale);
    }

    const bool video = entry.ConsumeType == RVshopResource::ForVideo;
    const auto button = cell->Find<Button>(video ? "WatchButton" : "TakeButton");
    button->Object().SetActive(true);
    button->onClick.Set(this, &UIDailyRVController::OnBtnAd);
    if (video) AdRewardedVideoPlacementMonitor::Bind(button->Object(), eAdReward::E_AdTaskNew);
    if (entry.ConsumeType == RVshopResource::ForPurchase)
      button->Find<Text>("Text")->SetText(CommonUtils::GetLocalizedPriceString(entry.ConsumeAmount));
    cell->Find<Button>("ReplayGreyButton")->onClick.Set([] {
      CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_button_loading_ADS"});
    });
    cells_.push_back({index, &entry, cell, button});
  }

  // The first cell comes to the front, and loses its lock.
  void Arrange(float seconds) {
    for (size_t place = 0; place < cells_.size(); ++place) {
      const Cell& cell = cells_[place];
      const bool first = place == 0;
      Move(cell.object, {CellStep * place, 0}, seconds).Ease(Ease::OutBack, 1);
      Scale(cell.object, first ? 1 : WaitingScale, seconds);
      Scale(cell.object->Find("LockIcon"), first ? 0 : 1, seconds).Ease(Ease::InBack);
      cell.object->Get<Image>()->sprite = Assets::Get<Sprite>(first ? "ui/card_gold" : "ui/card");
      cell.object->Find("Stage")->SetActive(first);
      cell.button->SetInteractable(first);
    }
    // With eight in all and five cells left this gives 3/8, a bar at 0.375. An empty shop has a
    // total of 0, which must not be divided by.
    const int taken = total_ - int(cells_.size());
    SlideTo(progress_, total_ ? float(taken) / total_ : 0, seconds);
    progress_->Find<Text>("ProgressText")->SetText(Format("{0}/{1}", taken, total_));
    GetItem("Root/MiddleGroup/Info")->SetActive(cells_.empty());
    GetItem("Root/Text")->SetActive(!cells_.empty());  // which bids the player take one
  }

  void Refresh() {
    if (!busy_) Shop().UpdateRVShopState();
    time_->SetText(Utils::GetTimeString("%hh:%mm:%ss", Shop().SecondsLeft()));
    if (busy_ || cells_.empty()) return;
    const Cell& first = cells_.front();
    // Its answer may have been meant for a window that was closed meanwhile.
    if (first.index < Shop().CurRvShopElementIdx()) return void(Start(UnLockNext()));
    // Only a gift for a video swaps its button for the grey one, which explains itself when
    // pressed. Gifts paid for otherwise don't depend on a video being there.
    const bool noVideo = first.entry->ConsumeType == RVshopResource::ForVideo && !Shop().GetCurrentRewardEnable();
    first.button->Object().SetActive(!noVideo);
    first.object->Find("ReplayGreyButton")->SetActive(noVideo);
  }

  void OnBtnAd() {
    // Between two refreshes the model may already have passed the first cell, and a press would
    // then collect another gift than the one shown.
    if (busy_ || cells_.empty() || cells_.front().index != Shop().CurRvShopElementIdx()) return;
    const auto ended = [this](bool) {
      busy_ = false;
      Refresh();
    };
    // If Collect returns false, the row is free again at once. Otherwise ended frees it, and its
    // Refresh finds out whether the index has moved.
    busy_ = Shop().Collect(cells_.front().object->WorldPosition(), {this, ended});
  }

  Routine UnLockNext() {
    busy_ = true;
    // Copied out before the erase destroys the cell, as the object still has to shrink for 0.3
    // seconds.
    const Ref<SceneObject> taken = cells_.front().object;
    cells_.erase(cells_.begin());
    co_await Scale(taken, 0, RetireSeconds).Ease(Ease::InBack);
    taken->Destroy();
    AudioManager::Instance().PlaySound("sfx_whoosh");
    Arrange(SlideSeconds);
    co_await Seconds{SlideSeconds};
    busy_ = false;
    // The merge board's button listens to this and changes to the next gift's icon.
    EventDispatcher::DispatchEvent(Events::RV_SHOP_REFRESH_ICON);
    if (!cells_.empty()) co_return;
    co_await Seconds{1};  // to read that all is taken
    Leave();
  }

  TransformBind<SceneObject> strip_{this, "Root/MiddleGroup/Strip"};
  TransformBind<Slider> progress_{this, "Root/Progress"};
  TransformBind<Text> time_{this, "Root/TimeGroup/Text"};
  std::vector<Cell> cells_;  // those that are left
  int total_ = 0;
  bool busy_ = false;  // from a tap until the cells have moved up
};
REGISTER_WINDOW(UIDailyRVController, DailyRVModel::Window);

}  // namespace larkmoor
