#pragma once
#include "engine/core/Routine.h"

namespace larkmoor {

enum class HotelWorldGuideStepEnum;

// For a home check: offers the guide, and lets the other checks wait while it is shown.
engine::Routine OfferGuideAtHome(HotelWorldGuideStepEnum step);

}  // namespace larkmoor
