#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

#include "game/merge/board/MergeTypes.h"
#include "game/sdk/network/ServerClock.h"

// The board's time: whole seconds of the server's clock. No time has passed since a moment that lies ahead, so a clock
// that is set back gives nothing.
namespace larkmoor::BoardClock {

using Stamp = ServerMoment<uint64_t, seconds>;

inline int64_t SecondsSince(const Stamp& stamp) {
  return std::max<int64_t>(ToSavedSeconds(ServerNow()) - int64_t(stamp), 0);
}

inline Moment Earlier(const Stamp& stamp, int seconds) {
  return std::max(stamp.When() - std::chrono::seconds(seconds), Moment());
}

// What today allows doesn't come anew when the clock is set back over midnight.
inline bool IsToday(const Stamp& stamp) { return DayOf(stamp.When()) >= DayOf(ServerNow()); }

inline int Minutes(float minutes) { return int(std::ceil(minutes * 60)); }

// A wait of so many seconds that began at `stamp`. One that never began is over.
inline MergeWait WaitFrom(const Stamp& stamp, int seconds) {
  return {stamp == 0u ? 0 : int(std::max<int64_t>(seconds - SecondsSince(stamp), 0)), seconds};
}

}  // namespace larkmoor::BoardClock
