#pragma once
#include <vector>

#include "engine/core/Routine.h"

namespace larkmoor {

enum class HotelWorldGuideStepEnum;

// For a home check: offers the guide, and lets the other checks wait while it is shown.
engine::Routine OfferGuideAtHome(HotelWorldGuideStepEnum step);

// Guides without a check of their own, for CheckOtherWorldGuide: it starts the first one that can run.
inline std::vector<HotelWorldGuideStepEnum> OtherWorldGuides;

}  // namespace larkmoor
