#pragma once
#include <vector>

#include "game/hotel/actors/Vehicle.h"

namespace larkmoor {

// The taxi rank: a copy of the scene's hidden "Taxi" comes for each guest, as soon as the one before has got in.
class HotelTaxi : public Component {
 public:
  static void OnGuestArrivedTaxiStopPoint(Guest& guest);
  static void ClearWaitTaxiGuestList();  // the taxis that are under way vanish, too

  void SetPause(bool paused);

 private:
  class Cab;
  void OnGuestExitTaxiStopPoint(const Ref<Guest>& guest);
  void ToServiceGuest(Guest& guest);

  std::vector<Ref<Guest>> waiting_;
  std::vector<Ref<Vehicle>> cabs_;
  bool paused_ = false;
};

}  // namespace larkmoor
