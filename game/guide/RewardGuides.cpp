// The guides that chests and the currency bar have to do with.
#include "game/flow/guides/WorldGuideManager.h"
#include "game/rewards/RewardHooks.h"

namespace larkmoor {

FILL_HOOK(RewardHooks::IsInForcedGuide, [] { return HotelWorldGuideManager::Instance().IsInForceGuideDuration(); });

FILL_HOOK(RewardHooks::OfferBoosterGuides, [] {
  using enum HotelWorldGuideStepEnum;
  for (const auto step : {Booster601, Booster602, Booster603, Booster604, Booster605}) {
    HotelWorldGuideManager::Instance().CheckGuide(step, RewardHooks::CurrentLevel(), false);
  }
});

}  // namespace larkmoor
