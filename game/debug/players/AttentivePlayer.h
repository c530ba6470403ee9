#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Plays the running level by real touches, as somebody would who watches closely: a few taps a second, the most urgent
// first, no boosters. Scripts, tests and measures use it.
namespace AttentivePlayer {

// Until the level has ended, or waits for an answer; or for so many seconds.
Routine Serve(float seconds = 1e6f);

// One tap, if one is of use. False unless a level's clock runs.
bool ServeOnce();

// Begins a level at once, from wherever the player is, whether it has been reached or not.
void StartLevel(int levelId);

}  // namespace AttentivePlayer

}  // namespace larkmoor
