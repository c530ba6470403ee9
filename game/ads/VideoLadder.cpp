/*
 * Climbs a ladder of prizes, one video for each step, with Count() as the step to be paid next.
 * Watch brings the ladder up to date, plays the video, and on success advances and gives the prize
 * before it reports.
 */
#include "game/ads/VideoLadder.h"

#include "game/ads/AdLogicManager.h"
#include "game/rewards/Rewards.h"

namespace larkmoor {
namespace {

// A missing row or a step outside this list gives 0, so a list shorter than RewardIDs isn't read
// past its end.
int At(const VideoSteps* row, std::vector<int> VideoSteps::*list, int step) {
  return row && step >= 0 && step < std::ssize(row->*list) ? (row->*list)[step] : 0;
}

}  // namespace

int VideoLadder::Steps() const { return Config() ? int(Config()->RewardIDs.size()) : 0; }

ItemData VideoLadder::Reward(int step) const {
  return {At(Config(), &VideoSteps::RewardIDs, step), At(Config(), &VideoSteps::RewardNums, step)};
}

bool VideoLadder::IsSpecialReward(int step) const { return At(Config(), &VideoSteps::IsSpecialReward, step) == 1; }

VideoLadder::State VideoLadder::GetState() const {
  // Tested first, so a finished ladder doesn't show a wait.
  if (IsAdAllWatched()) return State::Done;
  if (GetWaitLeftSecond() > 0) return State::Waiting;
  return AdLogicManager::Instance().ShouldShowRV(Placement(), false) ? State::Ready : State::Loading;
}

bool VideoLadder::Watch(Vec2 from, Callback<bool> then) {
  // Comes before the step is read, so that `step` and `prize` belong to the ladder now running.
  TryResetTask();
  if (!CanWatchAd()) return false;
  const int step = Count();
  const ItemData prize = Reward(step);
  return AdLogicManager::Instance().TryShowRewardedVideo(Placement(), [=, this](bool watched) {
    if (watched) {
      // If the ladder has begun anew meanwhile, the promised prize is paid and the new first step stays.
      if (Count() == step) Advance(prize);
      Rewards::Give({prize}, Origin(prize), from);
    }
    OnWatch(watched, prize);
    then(watched);
  });
}

}  // namespace larkmoor
