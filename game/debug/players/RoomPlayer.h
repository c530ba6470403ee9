#pragma once
#include "engine/core/Routine.h"

// Plays the home: cleans, takes the free choice for each place, upgrades the hotel and travels on.
namespace larkmoor::RoomPlayer {

bool HasWork();     // the shown room can come further right now
bool WantsLevel();  // one of its places waits for stars, or only the levels are left
bool IsAllFinished();

// One move each.
engine::Routine AtHome(bool forStars);  // without work there it sets out: for a level, or to the board
engine::Routine OnTheMap();

// In their windows, which they leave when there is no more to be had.
engine::Routine BuyAnUpgrade();
engine::Routine OpenTheParcel();
engine::Routine InTheShowroom();
engine::Routine ReadALetter();

// In the kitchen of the cook-off: cooks whatever is ready, and then leaves.
engine::Routine CookADish();

}  // namespace larkmoor::RoomPlayer
