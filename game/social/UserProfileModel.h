#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// How the player appears to others.
class UserProfileModel : public Manager<UserProfileModel> {
 public:
  void UnlockPortrait(int portraitId);
  // Not open yet: the profile, and portraits that are earned by playing.
  bool TryUnlockPortraitModel() { return false; }
  bool TryUnlockPortrait() { return false; }
};

}  // namespace larkmoor
