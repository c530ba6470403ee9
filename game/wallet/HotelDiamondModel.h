#pragma once
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

// The player's diamonds.
class HotelDiamondModel : public Manager<HotelDiamondModel> {
 public:
  int DiamondNumber() const;
  void SetDiamondNumber(int count);  // tells nobody

  BalanceAnswer AddDiamond(int count, const ItemChangeReasonArgs& reason, Announce announce = Announce::Now);
  [[nodiscard]] BalanceAnswer CostDiamond(int count, const ItemChangeReasonArgs& reason,
                                          Announce announce = Announce::Now);
  BalanceAnswer ChanageDiamond(int change);  // for testers: gives, or takes below 0

 private:
  void Change(int change, const ItemChangeReasonArgs& reason, Announce announce);
};

}  // namespace larkmoor
