#pragma once

namespace engine {
class App;
}

namespace larkmoor {

// Before all else. Where another key or missing rights keep the game out, nothing may begin that writes: then this is
// false, and the window only tells the player.
bool ReadProgress(engine::App& app);

// Brings the game to life in the current world. The caller then runs the frames.
void StartGame();
void StartGame(engine::App& app);  // with its windows, scenes and sounds
void EnterGame();                  // by the front door: loading screen, login, home

}  // namespace larkmoor
