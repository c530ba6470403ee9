#pragma once
#include <cstdint>

namespace larkmoor {

// The pack for beginners. Its hours run from when it is first asked for behind its open gate; within them it can be
// bought so many times a day.
struct StartPack {
  static constexpr int ShopId = 301;

  static bool GetOpenStatus();
  static int64_t SecondsLeft();
};

}  // namespace larkmoor
