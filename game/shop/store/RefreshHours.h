#pragma once
#include <vector>

#include "game/sdk/storage/SavedMoment.h"

namespace larkmoor {

// The stretch of time that the present lies in, between two of the hours of the player's day at which a shelf is
// stocked anew. By the device's clock.
struct RefreshHours {
  explicit RefreshHours(const std::vector<int>& hours);  // without any: midnight

  Moment last, next;
  bool IsDue(Moment stockedAt) const { return stockedAt < last || stockedAt >= next; }
  int64_t SecondsLeft() const;
};

}  // namespace larkmoor
