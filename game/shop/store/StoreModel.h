#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: what players buy in the shop.
class StoreModel : public Manager<StoreModel> {
 public:
  int GetTodayBuyCount(int /*shopId*/) const { return 0; }
  bool GetDiscountOne() const { return false; }  // whether something is on sale
  void RequestActivityInfosFromServer() {}       // for its sales
};

}  // namespace larkmoor
