#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the pass of a season.
class BattlePassActivityModel : public Manager<BattlePassActivityModel> {
 public:
  static constexpr int ActivityCoinMul = 1;  // coins for an order on the map of the season
  int CurrencyTypeId() const { return 0; }   // the item that its coins are
  void ClearCache() {}                       // the save may be another
};

}  // namespace larkmoor
