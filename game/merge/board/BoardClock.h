#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

#include "game/merge/board/MergeTypes.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"

// The board's time: whole seconds of the server's clock. No time has passed since a moment that lies ahead, so a clock
// that is set back gives nothing.
namespace larkmoor::BoardClock {

inline int64_t Now() { return APIManager::Instance().GetServerTime() / 1000; }
inline int64_t Since(uint64_t stamp) { return std::max<int64_t>(Now() - int64_t(stamp), 0); }
inline uint64_t Earlier(uint64_t stamp, int64_t seconds) { return std::max<int64_t>(int64_t(stamp) - seconds, 0); }

// What today allows doesn't come anew when the clock is set back over midnight.
inline bool IsToday(uint64_t stamp) { return Utils::GetDayBySeconds(stamp) >= Utils::GetDayBySeconds(Now()); }

inline int Minutes(float minutes) { return int(std::ceil(minutes * 60)); }

// A wait of so many seconds that began at `stamp`. One that never began is over.
inline MergeWait WaitFrom(uint64_t stamp, int seconds) {
  return {stamp == 0 ? 0 : int(std::max<int64_t>(seconds - Since(stamp), 0)), seconds};
}

}  // namespace larkmoor::BoardClock
