#pragma once
#include <utility>

#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

// The player's magic wands, which decorate at a stroke.
class MagicWandModel : public Manager<MagicWandModel> {
 public:
  int MagicWandNumber() const;
  void SetMagicWandNumber(int count);  // tells nobody

  BalanceAnswer AddMagicWand(int count, const ItemChangeReasonArgs& reason, Announce announce = Announce::Now);
  [[nodiscard]] BalanceAnswer CostMagicWand(int count, const ItemChangeReasonArgs& reason,
                                            Announce announce = Announce::Now);

  // Whether the counter has heard of new ones since this was last asked.
  bool TakeMagicWandIncreased() { return std::exchange(increased_, false); }

 private:
  void Change(int change, const ItemChangeReasonArgs& reason, Announce announce);

  bool increased_ = false;
};

}  // namespace larkmoor
