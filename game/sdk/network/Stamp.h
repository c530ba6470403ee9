#pragma once
#include <utility>

#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

// For every moment in the save from which something is counted: ask before you read it. One that lies more than a day
// ahead was noted while the device showed a wrong date. What it counts begins anew: the moment becomes now, nothing is
// paid for the time between, and true is returned. What lies ahead less far is waited for.
//
//   MendStamp(Data().lastClaimTime);                            // milliseconds by the server's clock; or
//   MendStamp<std::chrono::days>(HotelSave().lastDailyBonusDay);
template <class Unit = std::chrono::milliseconds, class T, Force force>
bool MendStamp(Saved<T, force>& stamp) {
  const auto now = ServerNow().time_since_epoch();
  const auto latest = std::chrono::floor<Unit>(now + std::chrono::days(1)).count();
  if (std::cmp_less_equal(T(stamp), latest)) return false;
  stamp = T(std::chrono::floor<Unit>(now).count());
  return true;
}

}  // namespace larkmoor
