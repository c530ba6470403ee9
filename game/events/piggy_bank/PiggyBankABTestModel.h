#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: which kind of piggy bank this player gets.
class PiggyBankABTestModel : public Manager<PiggyBankABTestModel> {
 public:
  void CheckUserGroup() {}
};

}  // namespace larkmoor
