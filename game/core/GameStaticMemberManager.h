#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// What one window leaves for another; gone when the game ends.
class GameStaticMemberManager : public Manager<GameStaticMemberManager> {
 public:
  int SecondChanceBoostTime = 0;
  bool IsRetryUINow = false;   // the level is played again after it was lost
  bool IsFailUpgrade = false;  // the player went to upgrade after losing
  std::string DebugFoodId;
};

}  // namespace larkmoor
