#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Registry.h"

// What the account and the providers need of the remote configuration, which lies on the floor above them.
namespace larkmoor::RemoteConfigHooks {

inline constinit Hook<std::string()> GetGroups;                      // the player's test group, for the login
inline constinit Hook<void(const std::string& groupId)> SetGroupId;  // as the server has it
inline constinit Hook<void()> OnLoginSuccess;

inline constinit Hook<void()> FetchDataAsync;  // unless the values are fresh
inline constinit Hook<bool(std::string_view key)> GetRemoteBool;

inline constinit Hook<std::vector<float>()> AdRevenueThresholds;  // dollars in a day, in the player's country
inline constinit Hook<std::string(std::string_view eventName)> AttributionToken;  // from the table of milestones

}  // namespace larkmoor::RemoteConfigHooks
