/*
 * Drives three widgets around a hotel: its name plate, its download and its timed reward. Each
 * gets its map through SetData. A click on the download starts a routine that reports back through
 * the listener methods, which move the bar, and only success reaches the owner's callback. The
 * reward has no such events: it looks at its model on a timer and chooses between countdown and
 * button.
 */
#include "game/hotel/map/RestaurantWidgets.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/LevelResVisiter.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/HotelMapTimeRewardModel.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/ui/UIInterface.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

constexpr float SecondsToFade = 0.35f, SecondsBetweenLooks = 0.5f;

}  // namespace

// --- The name

void RestaurantNameController::SetData(const HotelWorldMapConfig& map) {
  Find<Text>("Plate")->SetTerm(map.MapName);
  // A map without a reputation shows neither plate nor stars, and the rest of the set-up, which
  // reads the reputation, is skipped.
  const HotelReputation* reputation = HotelReputationModel::Instance().GetMapCurReputationConfig(map.MapId);
  Find("Plate")->SetActive(reputation);
  Find("RanksContent")->SetActive(reputation);
  if (!reputation) return;
  Find<Image>("Plate/LogoIcon")->sprite = ConfigSprite(reputation->HotelImage);
  // Sibling indices start at 0, so level 3 lights the children 0, 1 and 2.
  for (const auto& star : Find("RanksContent")->Children()) star->SetActive(star->SiblingIndex() < reputation->Level);

  const SpritePtr wanted = map.MapId == HotelMapModel::Instance().MaxMapID ? WantedFromLevels() : nullptr;
  Find("Plate/LevelRushIcon")->SetActive(bool(wanted));
  Find<Image>("Plate/LevelRushIcon/Image")->sprite = wanted;
}

void RestaurantNameController::Show(bool shown) {
  // Without this, a fade-out still under way could switch the name off after it has been shown
  // again.
  KillTweens(Object());
  if (shown) Object().SetActive(true);
  // `shown` is also the alpha to reach, 1 or 0. The object is switched on before it fades in, but
  // off only after it has faded out.
  Fade(Object(), shown, SecondsToFade).Then(this, [this, shown] { Object().SetActive(shown); });
}

// --- The download

void RestaurantDownloadButtonController::SetData(int mapId, Callback<> onFinished) {
  mapId_ = mapId;
  onFinished_ = std::move(onFinished);
  Find<Button>("DownloadBtn")->onClick.Set(this, &RestaurantDownloadButtonController::DownloadBtnClicked);
}

void RestaurantDownloadButtonController::DownloadBtnClicked() {
  // The cell passes its clicks on without asking, so a second click during a download, or one
  // while this widget is hidden, has to end here.
  if (download_.Running() || !Active()) return;
  if (!APIManager::Instance().HasNetwork()) return UIInterface::ShowMsgBox({.content = "UI_notice_connect_error"});
  if (VersionManager::Instance().OfflineMode) return LevelResVisiter::TipDownLoadError();
  // Puts up the empty bar at once, before the routine makes its first report.
  OnDownloading(0);
  download_ = Start(DownloadUtils::DownloadRes(*this, mapId_));
}

void RestaurantDownloadButtonController::ShowRunning(bool running) {
  Find("DownloadBtn")->SetActive(!running);
  Find("DownloadingSlider")->SetActive(running);
}

// A file may fail after all its bytes have come, so a full bar doesn't end anything.
void RestaurantDownloadButtonController::OnDownloading(float rate) {
  ShowRunning(true);
  Find<Slider>("DownloadingSlider")->SetValue(rate);
  // A rate of 0.42 reads "42/100".
  Find<Text>("DownloadingSlider/ProgressText")->SetText(Format("{0:0}/100", rate * 100));
}

void RestaurantDownloadButtonController::OnDownloadFinished() {
  // Puts the button back before the callback, in which the cell may hide this whole widget.
  ShowRunning(false);
  onFinished_();
}

void RestaurantDownloadButtonController::OnDownloadResFailed() {
  // The owner isn't told of a failure; the button returns, so the player can try again.
  ShowRunning(false);
  LevelResVisiter::TipDownLoadError();
}

// --- The timed reward

void RestaurantTimingRewardGeneratorController::SetData(int mapId) {
  mapId_ = mapId;
  confirm_->Get<Button>()->onClick.Set(this, &RestaurantTimingRewardGeneratorController::ConfirmButtonClicked);
  Repeat("countdown", SecondsBetweenLooks, SecondsBetweenLooks, [this] { Refresh(); });
  // Fills the widget right away instead of leaving it to the timer.
  Refresh();
}

void RestaurantTimingRewardGeneratorController::Refresh() {
  const auto model = ClientMgr::Instance().MapTimeRewardModel;
  const auto reward = model ? model->GetMapTimeRewardByMapID(mapId_) : std::nullopt;
  // No model, no reward for this map or a locked one all hide both parts. Past the return below,
  // `reward` is sure to hold a value.
  const bool running = reward && !reward->IsLock();
  time_->SetActive(running && !reward->IsTimeOn());
  confirm_->SetActive(running && reward->IsTimeOn());
  if (!running) return;
  // Both icons get the same sprite; ConfirmButtonClicked later takes the one in the bubble for its
  // flight.
  time_->Find<Image>("Icon")->sprite = confirm_->Find<Image>("Bubble/Icon")->sprite =
      HotelItemModel::Instance().GetItemSprite(reward->Reward().id);
  time_->Find<Text>("TimeText")->SetText(HotelUtils::GetFormatTimeString(reward->TimeRemaining()));
  confirm_->Find<Text>("Bubble/AmountText")->SetText(Rewards::AmountText(reward->Reward()));
}

void RestaurantTimingRewardGeneratorController::ConfirmButtonClicked() {
  const auto model = ClientMgr::Instance().MapTimeRewardModel;
  if (!model) return;
  const Rewards::Items takings = model->GetReward(mapId_);
  // The test for empty comes first because the second one reads the first item. An id that is its
  // own local id belongs to the current world and flies the usual way.
  if (takings.empty() || UserData::LocalId(takings[0].id) == takings[0].id) {
    Rewards::Fly(takings, confirm_->WorldPosition());
  } else {  // another world's coins, whose counter only the map shows
    EffectManager::Instance().FlySprite({.sprite = confirm_->Find<Image>("Bubble/Icon")->sprite,
                                         .srcPos = confirm_->WorldPosition(),
                                         .endTrans = CurrencyUtils::GetTransform(TopCurrencyType::Coin),
                                         .soundAttach = "sfx_get_coin"});
  }
  // Comes after the flight has taken its sprite and position from the button, which this may hide.
  Refresh();
}

}  // namespace larkmoor
