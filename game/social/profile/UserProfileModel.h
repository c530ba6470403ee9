#pragma once
#include <string>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/social/profile/UserBehaviourModel.h"

namespace larkmoor {

struct UserPortaitConfig;

// How the player appears to others: a name, and a portrait out of those that play has earned.
class UserProfileModel : public Manager<UserProfileModel> {
 public:
  enum class NameFault { None, Length, Word };

  void Init();  // for the present save

  static std::string GetNickName();  // the one that stands on every board, too
  static std::string OwnName();      // the same; empty while it is only the one that the game has given them
  static NameFault FaultOf(const std::string& name);
  void SetNickName(const std::string& name);

  bool IsProfileUnlocked() const;
  bool IsPortraitUnlocked(int portraitId) const;
  int GetCurPortraitId() const;
  void SetCurPortrait(int portraitId);
  SpritePtr GetCurPortraitSprite() const;                       // none until one is chosen
  static std::string TipOf(const UserPortaitConfig& portrait);  // how it is earned

  void UnlockPortrait(int portraitId);
  bool TryUnlockPortraitModel();    // the profile itself, once it is due
  void DebugUnlockPortraitModel();  // at once
  bool TryUnlockPortrait();         // all that have been earned since; shows them in a box

 private:
  UserBehaviourModel behaviour_;
};

}  // namespace larkmoor
