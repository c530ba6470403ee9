#pragma once
#include <algorithm>
#include <chrono>

#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/SavedMoment.h"

// The server's clock, for all that mustn't follow the player's own: live events, gifts, offers. And the device's.
//
//   using namespace std::chrono_literals;
//   if (ServerNow() >= run.openedAt.When() + 72h) Close();
//   run.openedAt = ServerNow();
//
// A moment that is a mere number counts milliseconds, unless its name or the comment beside it says seconds.
namespace larkmoor {

// Tables and the schedule write moments as milliseconds since 1970.
constexpr Moment FromSaved(int64_t milliseconds) { return Moment(std::chrono::milliseconds(milliseconds)); }
constexpr int64_t ToSaved(Moment moment) { return moment.time_since_epoch().count(); }
constexpr Moment FromSavedSeconds(int64_t seconds) { return Moment(std::chrono::seconds(seconds)); }
constexpr int64_t ToSavedSeconds(Moment moment) { return ToSaved(moment) / 1000; }

inline Moment ServerNow() { return FromSaved(APIManager::Instance().GetServerTime()); }
inline Moment DeviceNow() { return FromSaved(engine::GameClock().DeviceTime()); }

// Days of live events begin at midnight UTC, and are counted from 1970.
constexpr int DayOf(Moment moment) { return int(std::chrono::floor<days>(moment).time_since_epoch().count()); }
constexpr Moment MidnightAfter(Moment moment) { return std::chrono::floor<days>(moment) + days(1); }

// For a countdown: 0 from that moment on.
constexpr int64_t SecondsUntil(Moment moment, Moment now) {
  return std::max<int64_t>(std::chrono::ceil<seconds>(moment - now).count(), 0);
}

// The player's own calendar, counted alike. Each moment has the offset that held then: summer differs from winter.
namespace LocalDays {

inline std::chrono::seconds OffsetAt(Moment moment) {
  return std::chrono::seconds(engine::GameClock().DeviceOffset(ToSaved(moment)));
}
inline int Of(Moment moment) { return DayOf(moment + OffsetAt(moment)); }

// The moment at which the player's clock shows this hour of that day.
inline Moment At(int day, std::chrono::hours hour = {}) {
  const Moment shown = std::chrono::sys_days(std::chrono::days(day)) + hour;
  return shown - OffsetAt(shown - OffsetAt(shown));
}

}  // namespace LocalDays
}  // namespace larkmoor
