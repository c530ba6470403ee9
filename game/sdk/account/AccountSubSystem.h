#pragma once
#include "game/core/SubSystem.h"
#include "game/sdk/account/AccountManager.h"

namespace larkmoor {

// Gives the account its place in the game's start. The account itself stays until the game ends.
class AccountSubSystem : public GlobalSystem<AccountSubSystem> {
 public:
  void Init() override { AccountManager::Instance().Init(); }
};

}  // namespace larkmoor
