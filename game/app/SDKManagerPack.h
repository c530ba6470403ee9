#pragma once
#include "game/core/SubSystem.h"

namespace larkmoor {

// Brings up the services below the game, before any of the game's own.
class SDKManagerPack : public GlobalSystem<SDKManagerPack> {
 public:
  void Init() override;
  void Start() override;
};

}  // namespace larkmoor
