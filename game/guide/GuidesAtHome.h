#pragma once
#include <vector>

namespace larkmoor {

enum class HotelWorldGuideStepEnum;

// A new player has merged and cleaned, and has yet to be shown the first place.
bool IsCanShowMergeClickNodeGuide();
bool OfferFirstPlaceGuide();  // if so, and says whether

// Guides without a check of their own, for CheckOtherWorldGuide: it starts the first one that can run.
inline std::vector<HotelWorldGuideStepEnum> OtherWorldGuides;

}  // namespace larkmoor
