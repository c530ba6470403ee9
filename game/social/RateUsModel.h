#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Asks players to rate the game.
class RateUsModel : public Manager<RateUsModel> {
 public:
  void PopUpRateUs();
  bool ShouldPopUpRateUs() const;  // once a day, until they have
};

}  // namespace larkmoor
