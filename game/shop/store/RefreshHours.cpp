#include "game/shop/store/RefreshHours.h"

#include <algorithm>

#include "game/sdk/network/ServerClock.h"

namespace larkmoor {

RefreshHours::RefreshHours(const std::vector<int>& hours) : last(Moment::min()), next(Moment::max()) {
  const Moment now = DeviceNow();
  const int today = LocalDays::Of(now);
  for (const int day : {today - 1, today, today + 1}) {
    for (const int hour : hours.empty() ? std::vector{0} : hours) {
      const Moment moment = LocalDays::At(day, std::chrono::hours(hour));
      if (moment <= now) {
        last = std::max(last, moment);
      } else {
        next = std::min(next, moment);
      }
    }
  }
}

int64_t RefreshHours::SecondsLeft() const { return SecondsUntil(next, DeviceNow()); }

}  // namespace larkmoor
