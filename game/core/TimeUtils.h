#pragma once
#include <chrono>
#include <cstdint>
#include <string>

namespace larkmoor {

// The player's calendar, and texts about time that are the same in every language.
namespace TimeUtils {

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;  // UTC

int64_t GetDayTimeStamp(int year, int month, int day);  // in milliseconds, when that day begins for the player
DateTime GetDateTime(int64_t milliseconds);

std::string GetDateTimeString(DateTime time);  // "2027-01-31  12:00:00", as the player's clock shows it
std::string GetDateByTimeStamp(int64_t milliseconds);
std::string GetTimeString(int seconds, bool shortText);  // "1d02h", "3h05m", "4m09s", or just "1d", "3h", "4m"

}  // namespace TimeUtils

namespace TimeSpanExtensions {

std::string GetTimeStringByHourMinSec(int64_t seconds);  // "26:00:05"
std::string GetTimeStringBy_DHMS(int64_t seconds);       // "1D:02:00:05"
std::string GetDateTimeString(int64_t seconds);          // "2027/1/31 12:00:00", UTC

}  // namespace TimeSpanExtensions

}  // namespace larkmoor
