#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the store's sales.
class DiscountModel : public Manager<DiscountModel> {
 public:
  bool TryShow() { return false; }
};

}  // namespace larkmoor
