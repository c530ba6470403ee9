#pragma once
#include "game/rewards/boxes/RewardBoxWindow.h"

namespace larkmoor {

// A gift box with a bow. Rewards::GiveInBox and Rewards::ShowBox open it.
class GiftBagOpenController : public RewardBoxWindow {
  Look Dress(int type) const override { return LookOf(GiftBoxType(type)); }
};

}  // namespace larkmoor
