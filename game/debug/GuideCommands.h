#pragma once
#include "engine/core/Routine.h"

namespace larkmoor {

// Takes a moment to read, and then does what a guide shows, if anything. Throws if its words are in the way.
engine::Routine FollowTheHand();

}  // namespace larkmoor
