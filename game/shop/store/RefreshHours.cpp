#include "game/shop/store/RefreshHours.h"

#include <algorithm>
#include <limits>

#include "engine/core/World.h"
#include "game/sdk/core/Utils.h"

namespace larkmoor {

RefreshHours::RefreshHours(const std::vector<int>& hours)
    : last(std::numeric_limits<int64_t>::min()), next(std::numeric_limits<int64_t>::max()) {
  constexpr int64_t Hour = 3600, Day = 24 * Hour;
  const engine::Clock& clock = engine::GameClock();
  const int64_t now = Utils::GetTimeStampSeconds();
  const int64_t midnight = (now + clock.DeviceOffset()) / Day * Day;
  for (const int64_t day : {midnight - Day, midnight, midnight + Day}) {
    for (const int hour : hours.empty() ? std::vector{0} : hours) {
      const int64_t local = day + hour * Hour;
      const int64_t moment = local - clock.DeviceOffset((local - clock.DeviceOffset()) * 1000);
      if (moment <= now) {
        last = std::max(last, moment);
      } else {
        next = std::min(next, moment);
      }
    }
  }
}

int64_t RefreshHours::SecondsLeft() const { return next - Utils::GetTimeStampSeconds(); }

}  // namespace larkmoor
