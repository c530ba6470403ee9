#include "game/app/StartGame.h"

#include "game/app/Game.h"

namespace larkmoor {

void StartGame() {
  auto root = SceneObject::Create("Game", &World::Current().Persistent());
  root->Add<Game>();
}

}  // namespace larkmoor
