/*
 * Turns days of the calendar into moments and moments into fixed text. Local time is made by
 * shifting the moment by the device's offset and then reading it as if it were UTC, so the shift
 * has to come before PrintDate, which knows nothing of zones.
 */
#include "game/core/TimeUtils.h"

#include <cstdio>
#include <ctime>

#include "engine/core/World.h"

namespace larkmoor {
namespace {

template <class... Numbers>
std::string Print(const char* form, Numbers... numbers) {
  // A longer text is cut at 63 characters, not written past the end.
  char text[64];
  std::snprintf(text, sizeof(text), form, numbers...);
  return text;
}

std::string PrintDate(const char* form, std::time_t seconds) {
  std::tm date{};
  gmtime_r(&seconds, &date);
  return Print(form, date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min, date.tm_sec);
}

// The offset is in seconds and depends on the moment itself, hence the factor and the argument.
int64_t ToLocal(int64_t milliseconds) { return milliseconds + engine::GameClock().DeviceOffset(milliseconds) * 1000; }

}  // namespace

int64_t TimeUtils::GetDayTimeStamp(int year, int month, int day) {
  using namespace std::chrono;
  const DateTime midnight = sys_days(std::chrono::year(year) / month / day);
  const int64_t wanted = midnight.time_since_epoch().count();
  int64_t time = wanted;
  // Each step adds the error that is left. Two hours ahead of UTC, the first step moves the guess
  // back by two hours; the second then finds local midnight and adds 0.
  for (int i = 0; i < 2; ++i) time += wanted - ToLocal(time);  // the second step matters where the clocks change
  return time;
}

TimeUtils::DateTime TimeUtils::GetDateTime(int64_t milliseconds) {
  return DateTime(std::chrono::milliseconds(milliseconds));
}

std::string TimeUtils::GetDateTimeString(DateTime time) { return GetDateByTimeStamp(time.time_since_epoch().count()); }

std::string TimeUtils::GetDateByTimeStamp(int64_t milliseconds) {
  return PrintDate("%04d-%02d-%02d  %02d:%02d:%02d", ToLocal(milliseconds) / 1000);
}

std::string TimeUtils::GetTimeString(int seconds, bool shortText) {
  // The hours aren't reduced by the days here: 93600 seconds give 1 day and 26 hours, and the %24
  // below makes that "1d02h".
  const int days = seconds / 86400, hours = seconds / 3600, minutes = seconds % 3600 / 60;
  if (hours == 0) return shortText ? Print("%dm", minutes) : Print("%dm%02ds", minutes, seconds % 60);
  if (days > 0) return shortText ? Print("%dd", days) : Print("%dd%02dh", days, hours % 24);
  return shortText ? Print("%dh", hours) : Print("%dh%02dm", hours, minutes);
}

// Hours run on past 24, and a negative duration shows as "00:00:00".
std::string TimeSpanExtensions::GetTimeStringByHourMinSec(int64_t seconds) {
  seconds = std::max<int64_t>(seconds, 0);
  return Print("%02lld:%02d:%02d", (long long)(seconds / 3600), int(seconds % 3600 / 60), int(seconds % 60));
}

std::string TimeSpanExtensions::GetTimeStringBy_DHMS(int64_t seconds) {
  seconds = std::max<int64_t>(seconds, 0);
  // The remainder is below one day, so the hours after the "D:" stay within 00 to 23.
  return Print("%lldD:", (long long)(seconds / 86400)) + GetTimeStringByHourMinSec(seconds % 86400);
}

std::string TimeSpanExtensions::GetDateTimeString(int64_t seconds) {
  // No ToLocal here, so the same moment gives the same text on every device.
  return PrintDate("%d/%d/%d %02d:%02d:%02d", seconds);
}

}  // namespace larkmoor
