#pragma once
#include "game/events/frame/ActivityEntity.h"

// The player's own calendar, in days since 1970. Each moment has the offset that held then: summer differs from winter.
namespace larkmoor::LocalDays {

inline int Of(int64_t time) { return Activity::DayOf(time + GameClock().DeviceOffset(time) * Activity::Second); }

// The moment at which the player's clock shows this hour of that day.
inline int64_t At(int day, int hour = 0) {
  const int64_t shown = day * Activity::Day + hour * 3600 * Activity::Second;
  const int64_t about = shown - GameClock().DeviceOffset(shown) * Activity::Second;
  return shown - GameClock().DeviceOffset(about) * Activity::Second;
}

}  // namespace larkmoor::LocalDays
