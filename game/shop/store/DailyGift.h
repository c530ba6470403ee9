#pragma once
#include <cstdint>

namespace larkmoor {

struct ShopDailyGiftConfig;

// One gift a day, row after row of its table, and then from the start.
class DailyGift {
 public:
  static const ShopDailyGiftConfig* CfgFree();  // the next; none without rows
  static bool CanClaimFree();
  static int64_t FreeTimeRemain();  // seconds until midnight UTC
  static void Claim();              // asks the server what day it is; on a new one a gift box opens
};

}  // namespace larkmoor
