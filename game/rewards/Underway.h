#pragma once
#include "game/config/ItemData.h"

namespace larkmoor {

// A reward that is the player's already, but hasn't arrived on the screen: it lies in a chest, or is in the air. For as
// long as this object lives, counters show that much less than there is.
class Underway {
 public:
  explicit Underway(ItemData item);
  Underway(Underway&& other) noexcept;
  ~Underway() { Arrive(item_.count); }

  void Arrive(int count);  // a part of it

  static int To(int balanceId);     // all that is underway to one balance, such as ResourceId::Star, or a world's coin
  static int Shown(int balanceId);  // the balance without it

 private:
  ItemData item_;
};

}  // namespace larkmoor
