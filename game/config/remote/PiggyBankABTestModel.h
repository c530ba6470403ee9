#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

enum class PiggyABTestType { piggy, notPiggy };

// Which of two golden pigs the shop's daily deals show this player. The event is the same for both.
class PiggyBankABTestModel : public Manager<PiggyBankABTestModel> {
 public:
  void CheckUserGroup();
  PiggyABTestType GetPiggyAbTestType() const { return type_; }

 private:
  PiggyABTestType type_ = PiggyABTestType::piggy;
};

}  // namespace larkmoor
