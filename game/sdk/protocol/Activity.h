#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

// Who has scheduled a run: the server's operators, or the game itself.
ENUM(ActivityMode, OperatingMode, CustomMode)

// One run of a live event.
struct ResActivity : Message {
  RECORD(ResActivity, Message)
  WIRE(1, ActivityId, std::string);
  WIRE(2, ActivityType, std::string);
  WIRE(3, StartTime, uint64_t) = 0;  // milliseconds since 1970
  WIRE(4, EndTime, uint64_t) = 0;
  WIRE(5, RewardEndTime, uint64_t) = 0;
  WIRE(6, Config, std::string);  // its tables as JSON; empty for the shipped ones
  WIRE(7, ManualEnd, bool) = false;
  WIRE(8, ResourcePath, std::vector<std::string>);  // names of the bundles that it needs
  WIRE(9, ActivitySubType, std::string);
  WIRE(10, ActivityMode, larkmoor::ActivityMode) = larkmoor::ActivityMode::OperatingMode;
  WIRE(11, UserData, std::string);  // in CustomMode the id that the game has sent
  WIRE(12, IsTest, bool) = false;
};

struct CGetResActivities : Message {
  RECORD(CGetResActivities, Message)
  using Reply = struct SGetResActivities;
  WIRE(1, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
  WIRE(2, Version, uint64_t) = 0;
  WIRE(3, ActivityTypes, std::map<std::string, std::string>);  // the game's own events: id by type
  WIRE(4, AdvanceDays, uint32_t) = 0;
};
struct SGetResActivities : Message {
  RECORD(SGetResActivities, Message)
  WIRE(1, Activities, std::vector<ResActivity>);
};

struct ActivityTime : Message {
  RECORD(ActivityTime, Message)
  WIRE(1, ActivityType, std::string);
  WIRE(2, StartTime, int64_t) = 0;
  WIRE(3, EndTime, int64_t) = 0;
  WIRE(4, RewardEndTime, int64_t) = 0;
};

struct CGetActivityTimes : Message {
  RECORD(CGetActivityTimes, Message)
  using Reply = struct SGetActivityTimes;
  WIRE(1, ActivityTypes, std::vector<std::string>);
};
struct SGetActivityTimes : Message {
  RECORD(SGetActivityTimes, Message)
  WIRE(1, Activities, std::vector<ActivityTime>);
};

// A run without bundles.
struct PlainActivity : Message {
  RECORD(PlainActivity, Message)
  WIRE(1, ActivityId, std::string);
  WIRE(2, ActivityType, std::string);
  WIRE(3, StartTime, uint64_t) = 0;
  WIRE(4, EndTime, uint64_t) = 0;
  WIRE(5, RewardEndTime, uint64_t) = 0;
  WIRE(6, Config, std::string);
  WIRE(7, ManualEnd, bool) = false;
  WIRE(8, ActivitySubType, std::string);
};

struct CGetActivities : Message {
  RECORD(CGetActivities, Message)
  using Reply = struct SGetActivities;
};
struct SGetActivities : Message {
  RECORD(SGetActivities, Message)
  WIRE(1, Activities, std::vector<PlainActivity>);
};

}  // namespace larkmoor
