#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// How often the player has begun and lost each level.
class GameHelper : public Manager<GameHelper> {
 public:
  int GetLevelEnterTime(int levelId) const;
  void AddLevelEnterTime(int levelId, int count);
  int GetLevelFailureCount(int levelId) const;
  void AddLevelFailureCount(int levelId, int count);
};

}  // namespace larkmoor
