#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"

namespace larkmoor {

enum class AD_Type { Unknown, Interstitial, RewardVideo, CrossPromotion, Banner, OfferWall, Mrec, Count };
enum class AD_Event_Type { Impression, Click };

// One advert, as a provider tells of it or is asked for it.
struct AdsUnitDefine {
  AD_Type m_Type = AD_Type::Unknown;
  std::string m_PluginName;  // whose it is
  float m_EcpmFloor = 0;     // the least that a thousand showings earn
  int m_Weight = 0;
  bool m_Need_Reward = false;  // of a video that has ended: it was watched

  // Of an offer wall.
  engine::Callback<bool> show_pre_callback, show_post_callback;
  int m_wait_request_millisecond = 0;
};

namespace AdDispatcher {

void SortAdUnits(std::vector<AdsUnitDefine>& units);  // the highest floor first, then the highest weight
std::optional<AdsUnitDefine> PickAdsUnitDefine(std::vector<AdsUnitDefine>& units, bool remove);  // the best

}  // namespace AdDispatcher
}  // namespace larkmoor
