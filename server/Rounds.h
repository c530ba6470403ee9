#pragma once
#include <cstdint>
#include <optional>
#include <string>

// What an operator lets come round again and again. Times are milliseconds.
namespace larkmoor::server {

inline constexpr int64_t Hour = 3'600'000, Day = 24 * Hour;

int64_t StartOf(const std::string& day);  // midnight UTC of "2027-01-31"; throws if that is no day

struct Round {
  int64_t number;  // from 0
  int64_t start;
};

// The round that runs now, or else the next; none if the only one is over. The first begins with `firstDay`.
std::optional<Round> RoundAt(int64_t now, const std::string& firstDay, int64_t length, int everyDays);
// The round that has begun last, also if it is over; before all of them the first.
Round LastRoundAt(int64_t now, const std::string& firstDay, int everyDays);

}  // namespace larkmoor::server
