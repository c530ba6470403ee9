#pragma once
#include "game/sdk/storage/Saves.h"
#include "game/wallet/BalanceAnswer.h"

// What holds for every balance. For the wallet's own models.
namespace larkmoor {

inline BalanceAnswer MayAdd(int count) { return count < 1 ? BalanceAnswer::NoAmount : BalanceAnswer::Done; }
inline BalanceAnswer MayCost(int count, int balance) {
  return count < 1 ? BalanceAnswer::NoAmount : balance < count ? BalanceAnswer::TooLittle : BalanceAnswer::Done;
}
int Changed(int balance, int change);  // stops at the largest number there is

}  // namespace larkmoor
