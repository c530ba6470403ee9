#pragma once
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

// The player's stars: levels give them, decorating takes them.
class StarModel : public Manager<StarModel> {
 public:
  int StarNumber() const;
  void SetStarNumber(int count);  // tells nobody

  BalanceAnswer AddStar(int count, const ItemChangeReasonArgs& reason, Announce announce = Announce::Now);
  [[nodiscard]] BalanceAnswer CostStar(int count, const ItemChangeReasonArgs& reason,
                                       Announce announce = Announce::Now);

 private:
  void Change(int change, const ItemChangeReasonArgs& reason, Announce announce);
};

}  // namespace larkmoor
