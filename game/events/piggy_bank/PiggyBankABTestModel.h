#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

enum class PiggyABTestType { piggy, notPiggy };

// Not open yet: the test of the piggy bank. Everybody is in its first group.
class PiggyBankABTestModel : public Manager<PiggyBankABTestModel> {
 public:
  void CheckUserGroup() {}
  PiggyABTestType GetPiggyAbTestType() const { return PiggyABTestType::piggy; }
};

}  // namespace larkmoor
