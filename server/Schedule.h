#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

// content/server/schedule.json
namespace larkmoor::server {

struct Scheduled {
  RECORD(Scheduled)
  FIELD(Name, std::string);  // a run's id is this and its round: "piggy-12"
  FIELD(Type, std::string);
  FIELD(SubType, std::string);
  FIELD(FirstDay, std::string);  // "2027-01-31"; it begins at midnight UTC
  FIELD(Hours, int) = 0;
  FIELD(RewardHours, int) = 0;  // after those
  FIELD(EveryDays, int) = 0;    // 0: only once
  FIELD(ManualEnd, bool) = false;
  FIELD(Config, std::string);  // its tables as JSON; empty for the shipped ones
  FIELD(Resources, std::vector<std::string>);
};

struct Schedule {
  RECORD(Schedule)
  FIELD(events, std::vector<Scheduled>);
};

}  // namespace larkmoor::server
