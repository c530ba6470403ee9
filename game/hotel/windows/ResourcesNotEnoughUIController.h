#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Sells the coins that are missing for something, for whole diamonds at the rate of the world where the player is.
class ResourcesNotEnoughUIController : public UIWindow {
 public:
  static void OpenWindow(int needCoin);  // the whole price; nothing stays open if the player can pay it

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;

 private:
  void Purchase();

  int diamonds_ = 0, coins_ = 0;
};

}  // namespace larkmoor
