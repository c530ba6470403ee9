/*
 * Reads the device's and the server's clock and turns durations into text for players. Moments
 * that come in milliseconds are cut to whole seconds first, then split by division and remainder.
 * Which form a text takes depends on the size of the duration, and the unit words come from the
 * localization tables.
 */
#include "game/core/TimeText.h"

#include <algorithm>

#include "engine/core/World.h"
#include "game/core/LocalizationManager.h"
#include "game/core/ServerTimeWanted.h"
#include "game/core/TextParse.h"

namespace larkmoor::CommonUtils {
namespace {

constexpr int64_t Minute = 60, Hour = 60 * Minute, Day = SecondsADay;  // in seconds

}  // namespace

int64_t GetTimeStampSeconds() { return engine::GameClock().DeviceTime() / 1000; }

// The 0 is a mark for "not known yet", so callers have to test for it before they subtract. Each
// call made in that state also goes through ServerTimeWanted.
int64_t GetLastSyncServerTime() {
  const engine::Clock& clock = engine::GameClock();
  if (clock.ServerTimeKnown()) return clock.ServerTime();
  ServerTimeWanted();
  return 0;
}

bool IsSameDayWithToday(int64_t milliseconds) {
  const auto date = [](int64_t moment) {
    const int64_t seconds = moment / 1000 + engine::GameClock().DeviceOffset(moment);
    // Division rounds towards zero, so a negative remainder takes off one more day: -1 second
    // gives 0 - 1 = -1, the day before 1970, and not day 0.
    return seconds / Day - (seconds % Day < 0);
  };
  return date(milliseconds) == date(engine::GameClock().DeviceTime());
}

bool IsLocalConfigValid(std::string_view fetchedAt, int64_t seconds) {
  // Text that isn't wholly a number counts as expired. Fetched at 1000 with 60 seconds to live, it
  // holds at 1059 and no longer at 1060.
  const auto moment = ParseExactly<int64_t>(fetchedAt);
  return moment && GetTimeStampSeconds() - seconds < *moment;
}

std::string FormatLongToTimeStr(int64_t milliseconds, bool usingFullFormat) {
  const int64_t seconds = std::max<int64_t>(milliseconds, 0) / 1000;
  const int64_t days = seconds / Day, minutes = seconds % Hour / Minute;
  int64_t hours = seconds % Day / Hour;
  if (days == 0) return Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds % Minute);
  const std::string text = Format("{0}{1}", days, Localized("UI_common_time_d"));
  if (usingFullFormat) return Format("{0} {1:D2}:{2:D2}", text, hours, minutes);
  // With no room for minutes, half an hour or more after a full day shows as one hour: 1 day 0:40
  // reads as 1 day 1 hour, 1 day 0:10 as the day alone.
  if (hours == 0 && minutes >= 30) hours = 1;
  return hours == 0 ? text : Localized("time_days_hours", days, hours);
}

std::string FormatUlongToTimeStr(uint64_t seconds) {
  const auto left = int64_t(seconds);
  if (left < Hour) return Localized("time_left_minutes", left / Minute, left % Minute);
  // Exactly one day still takes this form, as 24 hours and 0 minutes.
  if (left <= Day) return Localized("time_left_hours", left / Hour, left % Hour / Minute);
  return Localized("time_left_days", left / Day, left % Day / Hour);
}

std::string GetInfinityEnergyNumText(int seconds) {
  if (seconds < Minute) return Format("{0}{1}", seconds, Localized("UI_common_time_second"));
  const bool hours = seconds >= Hour;
  // The division is in floating point to keep a fraction: 90 seconds give 1.5 minutes, 7200 give 2
  // hours.
  return Format("{0:0.##}{1}", seconds / double(hours ? Hour : Minute),
                Localized(hours ? "UI_common_time_h" : "UI_common_time_m"));
}

}  // namespace larkmoor::CommonUtils
