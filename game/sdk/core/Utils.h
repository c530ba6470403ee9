#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "game/core/TimeText.h"

namespace larkmoor {

// Time is the device's, in seconds or milliseconds since 1970, UTC. Days begin at midnight UTC.
namespace Utils {

int64_t TotalSeconds();  // rounded
int64_t TotalMilliseconds();
inline int64_t GetTimeStampSeconds() { return TotalMilliseconds() / 1000; }

constexpr int GetDayBySeconds(int64_t seconds) { return int(seconds / CommonUtils::SecondsADay); }
constexpr int GetDayInterval(int64_t a, int64_t b) {
  const int days = GetDayBySeconds(a) - GetDayBySeconds(b);
  return days < 0 ? -days : days;
}
constexpr bool IsSameDay(int64_t a, int64_t b) { return GetDayInterval(a, b) == 0; }

// "2027-01-31 12:00:00", as the player's clock shows it.
std::string GetTimeStampDateString(int64_t milliseconds);

// Fills in a duration: %dd, %hh, %mm and %ss have two digits, %d, %h, %m and %s as many as they need. The first unit of
// the format takes the whole: 3725 seconds are "01:02:05" as "%hh:%mm:%ss", and "62:05" as "%mm:%ss".
std::string GetTimeString(std::string format, int seconds);

std::string FormatSize(float bytes);  // "0K", "1.5K", "2.0M"

// The others make a name look empty, or turn the line around that it stands in.
bool IsVisible(char32_t letter);
std::string Validate(std::string_view text);  // without those, and without emoji

// The id that players see.
std::string PlayerIdToString(uint64_t playerId);
uint64_t StringToPlayerId(std::string_view text);  // 0 if it is none

// A preference that can't be read or edited by hand.
void SaveToLocal(const std::string& key, std::string_view data);
std::string ReadFromLocal(const std::string& key, std::string_view defaultData = {});

// What follows the question mark of an address, as it stands there. A name that comes twice has both values.
std::map<std::string, std::string> ParseQueryString(std::string_view text);

}  // namespace Utils

}  // namespace larkmoor
