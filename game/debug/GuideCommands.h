#pragma once
#include "engine/core/Routine.h"

namespace larkmoor {

bool IsGuided();  // a guide runs, a hand points, or there is something to read

// Takes a moment to read, and then does what a guide shows, if anything. Throws if its words are in the way.
engine::Routine FollowTheHand();

}  // namespace larkmoor
