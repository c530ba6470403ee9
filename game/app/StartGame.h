#pragma once

namespace engine {
class App;
}

namespace larkmoor {

// Brings the game to life in the current world. The caller then runs the frames.
void StartGame();
void StartGame(engine::App& app);  // with its windows and sounds

}  // namespace larkmoor
