/*
 * Shows one hotel of the world map and decides what a click on it does. SetData must come first,
 * as it fills the model and the name and download widgets that the other methods use. The lock and
 * the files on the device are asked for afresh at each look, so Refresh has only to run again when
 * the veil or the files have changed.
 */
#include "game/hotel/map/RestaurantCellController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/WorldTables.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/LevelResVisiter.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/RestaurantWidgets.h"
#include "game/hotel/map/WorldJourney.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr float SecondsOfBubble = 3, SecondsToFade = 0.5f;

}  // namespace

void RestaurantCellController::SetData(const HotelWorldMapConfig& map, bool veiled) {
  // The model keeps a reference to the row, so the row must outlive this cell.
  map_.emplace(map);
  veiled_ = veiled;
  Find<Button>("Root/Main")->onClick.Set(this, &RestaurantCellController::MainClicked);
  bubble_->Get<Text>()->SetTerm(map.UnlockMapDesc.empty() ? "UI_map_coming_soon" : map.UnlockMapDesc);
  (name_ = Find("Root/Name")->Add<RestaurantNameController>())->SetData(map);
  Find("Root/TimeReward")->Add<RestaurantTimingRewardGeneratorController>()->SetData(map.MapId);
  download_ = Find("Root/Download")->Add<RestaurantDownloadButtonController>();
  download_->SetData(map.MapId, {this, [this] {
                                   Refresh();
                                   onDownloadEnd();
                                 }});
  Refresh();
  ShowProgress();
}

int RestaurantCellController::MapId() const { return map_->StaticData.MapId; }
bool RestaurantCellController::IsOpen() const { return !veiled_ && map_->IsUnlocked(); }
bool RestaurantCellController::IsReady() const { return LevelResVisiter::IsMapResReady(MapId()); }
bool RestaurantCellController::CanEnter() const { return IsOpen() && IsReady(); }

void RestaurantCellController::Refresh() {
  Find("Root/Main/RestaurantImg")->SetActive(IsOpen());
  Find("Root/Main/RestaurantLocked")->SetActive(!IsOpen());
  Find("Root/Guest")->SetActive(IsOpen());
  // Being unlocked isn't asked for here, so the files of a hotel that is still locked can be
  // fetched ahead.
  download_->Object().SetActive(!veiled_ && !map_->IsComingSoon() && !IsReady());
  SetSelected(selected_);
}

// A closed hotel says how much of the one before it is done.
void RestaurantCellController::ShowProgress() {
  const HotelWorldMapConfig* before = WorldJourney::MapBefore(MapId());
  // Asks IsUnlocked and not IsOpen: a veiled hotel may be unlocked already, and then it has no
  // progress to show.
  progress_->SetActive(before && !map_->IsComingSoon() && !map_->IsUnlocked());
  if (!progress_->ActiveSelf()) return;
  const WorldJourney::Progress places = WorldJourney::PlacesOf(*before);
  // With no places at all the divisor is 1, so 0 of 0 gives an empty bar; 3 of 12 gives 0.25.
  progress_->Find<Slider>("Bar")->SetValue(float(places.done) / float(std::max(places.all, 1)));
  progress_->Find<Text>("Bar/ProgressText")->SetText(Localized("UI_progress", places.done, places.all));
  progress_->Get<Button>()->onClick.Set(this, [this, places] {
    UIManager::Instance().OpenWindow("Common/Unlock", {places.done, places.all, MapId()});
  });
}

void RestaurantCellController::SetSelected(bool selected) {
  // Kept even if the hotel can't be entered yet, so that Refresh can bring up the name once the
  // download is done.
  selected_ = selected;
  name_->Show(selected && CanEnter());
}

void RestaurantCellController::MainClicked() {
  // The bubble doesn't end the click: a locked hotel with files to fetch goes on to its download.
  // DownloadBtnClicked ignores the call if its widget is hidden.
  if (!IsOpen() || map_->IsComingSoon()) ShowLockBubble();
  if (CanEnter()) return ClickedAction();
  download_->DownloadBtnClicked();
}

void RestaurantCellController::ShowLockBubble() {
  // Ends the fade of an earlier click, which would otherwise hide the bubble too soon. From here
  // it stays for 3 seconds and is gone after 3.5.
  KillTweens(bubble_);
  bubble_->SetActive(true);
  bubble_->Get<CanvasGroup>()->alpha = 1;
  Fade(bubble_, 0, SecondsToFade).Delay(SecondsOfBubble).Then(this, [this] { bubble_->SetActive(false); });
}

Routine RestaurantCellController::PlayUnlockAnima() {
  const auto animator = Get<Animator>();
  AudioManager::Instance().PlaySound("sfx_map_HotelUnlock");
  animator->Play("RestaurantCellUnlock");
  co_await Seconds{animator->Length("RestaurantCellUnlock")};
  veiled_ = false;
  Refresh();
  animator->Play("Opened");
}

}  // namespace larkmoor
