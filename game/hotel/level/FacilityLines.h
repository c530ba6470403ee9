#pragma once
#include <deque>
#include <map>

#include "game/core/Manager.h"

namespace larkmoor {

class Guest;

// Whose turn it is at the special services, where only the first one asks, and at the slot machines.
class FacilityLines {
 public:
  void OnGuestArrivedSpecialService(int toolId, Guest& guest);
  void OnGuestExitSpecialService(int toolId, Guest& guest);

  void OnGuestArrivedSlotQueue(Guest& guest);
  Ref<Guest> GetSlotGuest();

 private:
  std::map<int, std::deque<Ref<Guest>>> services_;
  std::deque<Ref<Guest>> slots_;
};

}  // namespace larkmoor
