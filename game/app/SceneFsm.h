#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

enum class SceneType { Non, Login, Loading, Home, RavadIvod, Chapter, Merge };

// Knows which scene the game is in: none yet.
class SceneFsm : public Manager<SceneFsm> {
 public:
  SceneType GetCurrSceneType() const { return SceneType::Non; }
};

}  // namespace larkmoor
