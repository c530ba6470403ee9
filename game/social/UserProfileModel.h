#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// How the player appears to others.
class UserProfileModel : public Manager<UserProfileModel> {
 public:
  void UnlockPortrait(int portraitId);
};

}  // namespace larkmoor
