#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// The outfits that the player has for the hotel's staff.
class HotelFashionModel : public Manager<HotelFashionModel> {
 public:
  void AddFashion(int id, int duration);  // for so many seconds from now; below 1 for good
};

}  // namespace larkmoor
