#pragma once
#include "game/hotel/actors/Guest.h"

namespace larkmoor {

// One side of a guest's life. What it waits for is held by a pause, and ends with the guest.
class GuestPart {
 public:
  explicit GuestPart(Guest& guest) : guest_(guest) {}

 protected:
  using State = GuestServiceState;

  template <class F>
  Callback<> Then(F step) const {
    return {&guest_, std::move(step)};
  }
  template <class F>
  Tween After(float seconds, F step) const {
    return guest_.DelayedCall(seconds, Then(std::move(step)));
  }
  static HotelLevelCollection& Level() { return Character::LevelCollection(); }
  static HotelMapBaseController& Scene() { return Character::MapBaseController(); }

  Guest& guest_;
};

}  // namespace larkmoor
