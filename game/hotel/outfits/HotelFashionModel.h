#pragma once
#include <string>

#include "game/core/Manager.h"
#include "game/hotel/actors/StaffTypes.h"

namespace larkmoor {

// The outfits that the player has for the hotel's staff.
class HotelFashionModel : public Manager<HotelFashionModel> {
 public:
  void AddFashion(int id, int duration);  // for so many seconds from now; below 1 for good

  // Not open yet: changing outfits. The staff wear what they began with.
  std::string GetSkinName(EmployeeType staff) const {
    return staff == EmployeeType::WAITER ? "waiter" : "receptionist";
  }
};

}  // namespace larkmoor
