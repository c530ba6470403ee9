#pragma once
#include "game/rewards/boxes/RewardBoxWindow.h"

namespace larkmoor {

// A treasure chest. Rewards::GiveInChest opens it.
class UIChest : public RewardBoxWindow {
 public:
  void OnCloseWindow(bool destroy) override;

 protected:
  Look Dress(int type) const override { return LookOf(ChestType(type)); }
  void OnReady() override;
  void OnCollect() override;
};

}  // namespace larkmoor
