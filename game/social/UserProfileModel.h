#pragma once
#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

// How the player appears to others.
class UserProfileModel : public Manager<UserProfileModel> {
 public:
  void UnlockPortrait(int portraitId);
  // Not open yet: the profile, and portraits that are earned by playing.
  void Init() {}
  bool IsProfileUnlocked() const { return false; }
  SpritePtr GetCurPortraitSprite() const { return nullptr; }
  bool TryUnlockPortraitModel() { return false; }
  bool TryUnlockPortrait() { return false; }
};

}  // namespace larkmoor
