#pragma once
#include <string>

#include "game/core/Registry.h"
#include "game/sdk/ads/AdsUnitDefine.h"

namespace larkmoor {

struct AdRevenue {
  double dollars = 0;
  std::string network, adUnit, placement;
};

// What the other providers want to hear of adverts.
namespace AdsHooks {

inline constinit Hook<void(AD_Type, AD_Event_Type)> LogAdEvent;       // the social network
inline constinit Hook<void(const std::string& name)> LogAppEvent;     // the same, of a day's milestones
inline constinit Hook<void(const AdRevenue& earned)> TrackAdRevenue;  // attribution, then analytics

}  // namespace AdsHooks
}  // namespace larkmoor
