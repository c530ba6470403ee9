#pragma once
#include "game/core/Event.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

struct Level;

namespace MergeEvent {
inline constexpr GameEvent<bool /*levelUp*/> DO_REFRESH_EXPERENCE{"DO_REFRESH_EXPERENCE"};
}

// The player's level on the merge board, and the points towards the next. Points alone change no level: the player
// takes each step, and whoever calls LevelUp gives the reward of the level that is left.
class HotelExperenceModel : public Manager<HotelExperenceModel> {
 public:
  int GetLevel() const;  // from 1
  int GetExp() const;
  bool IsMaxLevel() const;
  const Level* GetCurrentLevelConfig() const;
  int GetCurrentLevelTotalExp() const;  // -1 where there is no next level
  float GetPercentExp() const;          // 1 is enough, and there may be more; 1 where there is no next level
  bool IsCanLevelUp() const;

  BalanceAnswer AddExp(int count, const ItemChangeReasonArgs& reason);
  void SetExp(int count);
  bool LevelUp();  // one level, if the points are there; what is over stays for the next
};

}  // namespace larkmoor
