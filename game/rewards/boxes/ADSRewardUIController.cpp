/*
 * Shows a chest whose contents can be granted a second time for a video. Open grants the items at
 * once and queues the window, which on opening receives the list that may be doubled. When the
 * cards lie there, OnReady offers the video; OnClickRv plays it, grants the second helping, adds
 * it to the cards and closes the window.
 */
#include "game/rewards/boxes/ADSRewardUIController.h"

#include "game/rewards/RewardHooks.h"
#include "game/rewards/boxes/RewardBoxQueue.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {

REGISTER_WINDOW(ADSRewardUIController, "Home/ADSRewardUI", Rewards::Items{{102, 120}, {601, 1}, {10103, 2}},
                ChestType::Purple);

void ADSRewardUIController::Open(const Rewards::Items& items, const RewardOrigin& origin, ChestType chest,
                                 Callback<> then) {
  const auto open = [chest, board = origin.board](const Rewards::Items& granted) {
    const auto window = OpenerOf<ADSRewardUIController>(chest)(granted).As<ADSRewardUIController>();
    if (window) {
      // Filled after the window has opened, yet in time for OnReady, which runs only after the
      // opening animation. What the player now has for good is left out, as a second one would add
      // nothing.
      std::ranges::remove_copy_if(granted, std::back_inserter(window->doubled_),
                                  [](const ItemData& item) { return HotelItemModel::Instance().HasForGood(item.id); });
      window->board_ = board;
    }
    return window;
  };
  RewardBoxQueue::Instance().Add(Rewards::Grant(items, origin), open, std::move(then));
}

// The base version is not called, so a tap on the dimmed ground does not close this window.
void ADSRewardUIController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick("Prompt/RewardButton/Button", {this, &RewardBoxWindow::OnClickClose});
  BindClick(videoButton_, {this, &ADSRewardUIController::OnClickRv});
}

void ADSRewardUIController::OnReady() {
  videoButton_->SetActive(!doubled_.empty() && RewardHooks::IsDoublingVideoReady());
}

void ADSRewardUIController::OnClickRv() {
  // IsReady is asked first, so a tap that comes too early does not use up the one chance that
  // watching_ allows.
  if (!IsReady() || std::exchange(watching_, true)) return;
  videoButton_->SetActive(false);
  const RewardOrigin origin{BiEventLarkmoor::ItemChangeReason::CompleteRoomAdsReward,
                            MergeEventArgs{.type = MergeItemChangeCompleteRoomAdsReward}, board_};
  // Who has watched it is paid, even if this window is gone by then.
  RewardHooks::PlayDoublingVideo([self = Ref(this), items = doubled_, origin](bool watched) {
    const Rewards::Items granted = watched ? Rewards::Grant(items, origin) : Rewards::Items();
    // The player may have collected while the video ran. The grant above stands, but the cards
    // have flown off and must not be touched.
    if (!self || !self->IsReady()) return;
    self->AddToCards(granted);
    self->After(watched ? 0.8 : 0, [self] { self->OnClickClose(); });
  });
}

}  // namespace larkmoor
