#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/types/Record.h"

// What an operator lets come round again and again. Times are milliseconds.
namespace larkmoor::server {

inline constexpr int64_t Hour = 3'600'000, Day = 24 * Hour;

int64_t StartOf(const std::string& day);  // midnight UTC of "2027-01-31"; throws if that is no day

// What all rows that come round have.
struct Recurring {
  RECORD(Recurring)
  FIELD(Name, std::string);      // each round's id is this and its number: "piggy-12"
  FIELD(FirstDay, std::string);  // "2027-01-31"; it begins at midnight UTC
  FIELD(Hours, int) = 0;
  FIELD(EveryDays, int) = 0;  // 0: only once
};

struct Round {
  int64_t number;  // from 0
  int64_t start;
};

// The round that runs now, or else the next; none if the only one is over. `length` is its Hours, and what follows.
std::optional<Round> RoundAt(int64_t now, const Recurring& row, int64_t length);
// The round that has begun last, also if it is over; before all of them the first. It can stand in the other's place.
std::optional<Round> LastRoundAt(int64_t now, const Recurring& row, int64_t length);

// A row of content/server/schedule.json.
struct Scheduled : Recurring {
  RECORD(Scheduled, Recurring)
  FIELD(Type, std::string);
  FIELD(SubType, std::string);
  FIELD(RewardHours, int) = 0;  // after those
  FIELD(ManualEnd, bool) = false;
  FIELD(Config, std::string);  // its tables as JSON; empty for the shipped ones
  FIELD(Resources, std::vector<std::string>);
};

}  // namespace larkmoor::server
