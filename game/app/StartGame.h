#pragma once

namespace engine {
class App;
}

namespace larkmoor {

// Brings the game to life in the current world. The caller then runs the frames.
void StartGame();
void StartGame(engine::App& app);  // with its windows, scenes and sounds
void EnterGame();                  // by the front door: loading screen, login, home

}  // namespace larkmoor
