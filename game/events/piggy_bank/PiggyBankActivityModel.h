#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the piggy bank, which fills as the player gets on.
class PiggyBankActivityModel : public Manager<PiggyBankActivityModel> {
 public:
  enum Condition { Orders = 1, Decorations = 2, Merges = 3 };

  bool IsArrivedCondition(Condition) const { return false; }
  int AddAccumulateRandomDiamondData(int /*addNum*/ = 0) { return 0; }

  bool ShouldAddLevelWin = false;  // the last level was won
  bool IsActivityOpened() const { return false; }
  bool PopUI() { return false; }
};

}  // namespace larkmoor
