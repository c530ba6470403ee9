#pragma once
#include <utility>

#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

inline Moment DeviceNow() { return FromSaved(engine::GameClock().DeviceTime()); }

// For every moment in the save from which something is counted: ask before you read it. One that lies more than a day
// ahead was noted while the device showed a wrong date. What it counts begins anew: the moment becomes now, nothing is
// paid for the time between, and true is returned. What lies ahead less far is waited for.
//
//   MendStamp(Data().lastClaimTime);                            // milliseconds by the server's clock; or
//   MendStamp<std::chrono::days>(HotelSave().lastDailyBonusDay);
//   MendStamp(List().openTime, DeviceNow());                    // one that is noted, and read, by the device's clock
template <class Unit = std::chrono::milliseconds, class T, Force force>
bool MendStamp(Saved<T, force>& stamp, Moment present = ServerNow()) {
  const auto now = present.time_since_epoch();
  const auto latest = std::chrono::floor<Unit>(now + std::chrono::days(1)).count();
  if (std::cmp_less_equal(T(stamp), latest)) return false;
  stamp = T(std::chrono::floor<Unit>(now).count());
  return true;
}

}  // namespace larkmoor
