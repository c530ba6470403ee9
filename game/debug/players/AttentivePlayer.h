#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Plays the running level with the pointer, as somebody would who watches closely: the most urgent first, one errand at
// a time, no boosters. Scripts, tests and measures use it.
namespace AttentivePlayer {

// Seconds between two taps
inline constexpr double Quick = 0.3, Ordinary = 1;

// Until the level has ended, or waits for an answer; or for so many seconds.
Routine Serve(float seconds = 1e6f, double pace = Quick);

bool IsServing();     // a level's clock runs
Routine ServeOnce();  // one tap, if one is of use

// Begins a level at once, from wherever the player is, whether it has been reached or not.
void StartLevel(int levelId);

}  // namespace AttentivePlayer

}  // namespace larkmoor
