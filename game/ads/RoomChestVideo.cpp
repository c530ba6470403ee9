// The video that doubles the chest of a finished room.
#include "game/ads/AdLogicManager.h"
#include "game/rewards/RewardHooks.h"

namespace larkmoor {

FILL_HOOK(RewardHooks::IsDoublingVideoReady,
          [] { return AdLogicManager::Instance().ShouldShowRV(eAdReward::E_AdRoomReward); });

FILL_HOOK(RewardHooks::PlayDoublingVideo, [](Callback<bool> done) {
  if (!AdLogicManager::Instance().TryShowRewardedVideo(eAdReward::E_AdRoomReward, done)) done(false);
});

}  // namespace larkmoor
