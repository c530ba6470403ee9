#pragma once
#include "game/events/seasons/Season.h"

namespace larkmoor {

// Easter: guests bring eggs.
class EasterActivitModel : public ActivityEntityBaseModel<EasterActivitModel, Season> {
 public:
  EasterActivitModel();
};

}  // namespace larkmoor
