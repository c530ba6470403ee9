#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the special pack for the board.
class SpecialPackModel : public Manager<SpecialPackModel> {
 public:
  bool GetOpenStatus() const { return false; }
};

}  // namespace larkmoor
