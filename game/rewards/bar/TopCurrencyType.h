#pragma once

namespace larkmoor {

// A set of counters. The player's experience comes and goes with the stars.
enum class TopCurrencyType {
  None = 0,
  Energy = 1,
  Coin = 2,
  Diamond = 4,
  Star = 8,
  Item = 16,  // has no counter
  MagicWand = 32,
  AllExceptWand = 15,
  All = -1,
};

constexpr TopCurrencyType operator|(TopCurrencyType a, TopCurrencyType b) { return TopCurrencyType(int(a) | int(b)); }
constexpr bool Includes(TopCurrencyType set, TopCurrencyType one) { return int(set) & int(one); }

}  // namespace larkmoor
