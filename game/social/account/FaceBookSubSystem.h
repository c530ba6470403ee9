#pragma once
#include <utility>

#include "engine/core/Callback.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// Binds and unbinds the social account for any screen, with all the waiting, asking and trying again that goes with it.
class FaceBookSubSystem : public GlobalSystem<FaceBookSubSystem> {
 public:
  void Login();
  void Logout();                                                     // if the player is sure
  bool BindingMark() { return std::exchange(bindingMark_, false); }  // true once for each login that was begun

  Signal<bool> onLogin, onLogout;  // once for each attempt

 private:
  void Unbind();

  bool bindingMark_ = false;
};

}  // namespace larkmoor
