#include "game/sdk/ads/HouseAds.h"

namespace larkmoor {

void HouseAds::Load(AD_Type type) {
  if (mood_ == Mood::Empty) return Tell(type, Notice::LoadFailed);
  if (loaded_.insert(type).second) Tell(type, Notice::Loaded);
}

void HouseAds::Show(AD_Type type) {
  const bool rewarded = type == AD_Type::RewardVideo;
  const auto closed = [=, this](bool toItsEnd) {
    After(mood_ == Mood::Late ? LateSeconds : 0, [=, this] {
      if (rewarded && toItsEnd) notices(type, Notice::Rewarded);
      notices(type, Notice::Closed);
    });
  };
  const Card card{shown_++, rewarded, muted, {this, [=, this] { Tell(type, Notice::Clicked); }}, {this, closed}};
  const bool displayed = loaded_.erase(type) && mood_ != Mood::Failing && ShowCard(card);
  Tell(type, displayed ? Notice::Displayed : Notice::DisplayFailed);
}

void HouseAds::SetMood(Mood mood) {
  mood_ = mood;
  if (mood != Mood::Empty) return;
  for (const AD_Type type : std::exchange(loaded_, {})) Tell(type, Notice::Expired);
}

void HouseAds::Tell(AD_Type type, Notice notice) {
  After(0, [=, this] { notices(type, notice); });
}

}  // namespace larkmoor
