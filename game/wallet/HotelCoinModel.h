#pragma once
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

// The player's coins. Each world has its own; worlds of an event use those of the world that the player has reached.
// Without a world's id, the world where the player is now is meant.
class HotelCoinModel : public Manager<HotelCoinModel> {
 public:
  int CoinNumber() const;
  int CoinNumberByWorldId(int worldId) const;  // -1 if there can't be such a world

  BalanceAnswer SetCoin(int count);
  BalanceAnswer SetCoinByWorldId(int worldId, int count, Announce announce = Announce::Now);

  BalanceAnswer AddCoin(int count, const ItemChangeReasonArgs& reason, Announce announce = Announce::Now);
  BalanceAnswer AddCoinByWorldId(int worldId, int count, const ItemChangeReasonArgs& reason,
                                 Announce announce = Announce::Now);
  [[nodiscard]] BalanceAnswer CostCoin(int count, const ItemChangeReasonArgs& reason);
  [[nodiscard]] BalanceAnswer CostCoinByWorldId(int worldId, int count, const ItemChangeReasonArgs& reason);

  int ConvertWorldId(int worldId) const;  // the world whose coins are used there
  int ForADiamond() const;                // how many it buys, wherever coins are sold

 private:
  void Change(int coinWorld, int change, const ItemChangeReasonArgs& reason, Announce announce);
};

}  // namespace larkmoor
