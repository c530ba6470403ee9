/*
 * Adds in 64 bits, so the sum can't overflow before it is held between 0 and the largest int.
 */
#include "game/wallet/BalanceRules.h"

#include <algorithm>
#include <cstdint>
#include <limits>

namespace larkmoor {

int Changed(int balance, int change) {
  return int(std::clamp<int64_t>(int64_t(balance) + change, 0, std::numeric_limits<int>::max()));
}

}  // namespace larkmoor
