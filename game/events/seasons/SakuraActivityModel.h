#pragma once
#include "game/events/seasons/Season.h"

namespace larkmoor {

// The cherry blossom season: guests bring blossoms, and most of them in a hotel of its own.
class SakuraActivityModel : public ActivityEntityBaseModel<SakuraActivityModel, Season> {
 public:
  SakuraActivityModel();
};

}  // namespace larkmoor
