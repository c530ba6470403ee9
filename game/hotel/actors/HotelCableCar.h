#pragma once
#include <vector>

#include "game/hotel/actors/Vehicle.h"

namespace larkmoor {

// Comes round again and again, and takes away all guests who wait for it.
class HotelCableCar : public Vehicle {
 public:
  bool CanGetOnNow() const { return canGetOnNow_; }
  void SetGuest(Guest& guest);

 private:
  Routine Tour() override;
  void AllWaitGuestsGetOn();
  Ref<SceneObject> FindASeat() const;

  std::vector<Ref<Guest>> riders_;
  bool canGetOnNow_ = false;
};

}  // namespace larkmoor
