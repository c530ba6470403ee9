#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Asks players to rate the game.
class RateUsModel : public Manager<RateUsModel> {
 public:
  void PopUpRateUs();
};

}  // namespace larkmoor
