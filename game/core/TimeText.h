#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Clocks and durations as players read them. Moments are Unix time everywhere.
namespace larkmoor::CommonUtils {

inline constexpr int64_t SecondsADay = 86'400;

int64_t GetTimeStampSeconds();  // the device's clock

// The server's clock; 0 until the server has told its time.
int64_t GetLastSyncServerTime();

// Whether a moment is on the device's own date of today.
bool IsSameDayWithToday(int64_t milliseconds);
// Whether what was fetched at a time, written in seconds, is younger than so many seconds.
bool IsLocalConfigValid(std::string_view fetchedAt, int64_t seconds);

// What is left of an event or offer: "05:12:09"; from a day on "2d 3h", or "2d 03:12" in full.
std::string FormatLongToTimeStr(int64_t milliseconds, bool usingFullFormat = false);
// The same for narrow places: "1m 05s", "1h 30m", "1d 02h".
std::string FormatUlongToTimeStr(uint64_t seconds);
// How long an item works: "45s", "1.5m", "2h".
std::string GetInfinityEnergyNumText(int seconds);

}  // namespace larkmoor::CommonUtils
