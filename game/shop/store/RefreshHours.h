#pragma once
#include <cstdint>
#include <vector>

namespace larkmoor {

// The stretch of time that the present lies in, between two of the hours of the player's day at which a shelf is
// stocked anew. In seconds, device time.
struct RefreshHours {
  explicit RefreshHours(const std::vector<int>& hours);  // without any: midnight

  int64_t last = 0, next = 0;
  bool IsDue(int64_t stockedAt) const { return stockedAt < last || stockedAt >= next; }
  int64_t SecondsLeft() const;
};

}  // namespace larkmoor
