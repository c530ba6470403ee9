#pragma once
#include "game/core/Registry.h"
#include "game/sdk/protocol/Bi.h"

// What every report says of the player and the device. Both functions need the save.
namespace larkmoor::ReportSnapshot {

BiEventFacts Take(uint64_t sequence);
void Renew(BiEventFacts& facts);  // as the report leaves: by then a login may have told who the player is

inline constinit Hook<std::map<std::string, std::string>()> UserGroups;  // by config module
inline constinit Hook<std::string()> TestGroup;                          // empty for who takes part in no test

}  // namespace larkmoor::ReportSnapshot
