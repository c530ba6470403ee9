#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Who plays. Without a game server everybody is welcome, and the save on this device is the player's own.
class AccountManager : public Manager<AccountManager> {
 public:
  void Login(Callback<bool> onDone) {  // in a later frame
    After(0, [onDone = std::move(onDone)] { onDone(true); });
  }
  bool HasBindFacebook() const { return false; }
};

}  // namespace larkmoor
