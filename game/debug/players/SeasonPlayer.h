#pragma once
#include "engine/core/Routine.h"

// Plays the present season: wins levels for what its room costs, takes the free choice for each place, and fetches the
// prizes of its pass.
namespace larkmoor::SeasonPlayer {

bool IsFinished();  // room and free track

// One move each.
engine::Routine AtHome();  // sets out for the room
engine::Routine InTheRoom();
engine::Routine FetchPrizes();  // on the pass, which it leaves when it has all

}  // namespace larkmoor::SeasonPlayer
