#pragma once

namespace larkmoor {

// Brings the game to life in the current world. The caller then runs the frames.
void StartGame();

}  // namespace larkmoor
