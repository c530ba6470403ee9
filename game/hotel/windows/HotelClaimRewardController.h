#pragma once
#include "game/rewards/boxes/RewardBoxWindow.h"

namespace larkmoor {

// The box of a chapter's rewards: blue, or purple for its last.
class HotelClaimRewardController : public RewardBoxWindow {
 public:
  static void PopUI();  // claims all that is ready, if anything is, and shows it

 private:
  Look Dress(int type) const override { return LookOf(GiftBoxType(type)); }
};

}  // namespace larkmoor
