#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// What players buy in the shop. It isn't open yet.
class StoreModel : public Manager<StoreModel> {
 public:
  int GetTodayBuyCount(int /*shopId*/) const { return 0; }
};

}  // namespace larkmoor
