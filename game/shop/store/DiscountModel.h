#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Tells of a running sale, once for each start of the game.
class DiscountModel : public Manager<DiscountModel> {
 public:
  bool TryShow();  // whether the notice has opened
  std::string DEBUG_Info() const;

  bool NoShowUI = false;
};

}  // namespace larkmoor
