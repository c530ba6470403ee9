#pragma once
#include <vector>

#include "game/core/Manager.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

class HotelLevelCollection;
class LevelBoosters;

// How a level ends: won, or with the offer of a second chance, or lost when that is declined.
class LevelEnding : public Referable {
 public:
  LevelEnding(HotelLevelCollection& level, LevelBoosters& boosters) : level_(level), boosters_(boosters) {}

  void WatchFailConditions();
  void End();
  int ChancePrice() const;
  bool ChanceBringsShoes() const;
  bool TakeChance(LevelChanceType kind);
  void TakeWeakenChance(LevelChanceType kind);

  const std::vector<eFaildConditionType>& BoughtChances() const { return bought_; }  // None: for the goal

 private:
  void Fail(eFaildConditionType condition);
  bool Offer();
  void Revive(LevelChanceType kind, int guests);
  void Win();
  void Lose();

  HotelLevelCollection& level_;
  LevelBoosters& boosters_;
  bool offered_ = false;  // and not answered yet
  std::vector<eFaildConditionType> bought_;
};

}  // namespace larkmoor
