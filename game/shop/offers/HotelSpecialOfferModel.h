#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: offers for the hotel's levels.
class HotelSpecialOfferModel : public Manager<HotelSpecialOfferModel> {
 public:
  std::vector<int> WillOpenList;
  void PopUI() { WillOpenList.erase(WillOpenList.begin()); }  // shows the first one, if it is still on
};

}  // namespace larkmoor
