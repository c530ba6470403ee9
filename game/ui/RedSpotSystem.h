#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "game/ui/RedPointCenter.h"

// Whether any mail is unread, as a red point: RedPointController shows it, and REDPOINT tells of a change.
namespace larkmoor::RedSpotSystem {

inline constexpr char EmailKey[] = "mailbox.system";

// A mail without a state, or with state 0, is unread.
inline void SetEmailRedSpot(const std::vector<std::string>& mailIds, const std::map<std::string, int>& mailState) {
  const auto unread = [&](const std::string& id) { return !mailState.contains(id) || mailState.at(id) == 0; };
  RedPointCenter::Instance().Set(EmailKey, int(std::ranges::count_if(mailIds, unread)));
}

inline bool GetEmailRedSpot() { return RedPointCenter::Instance().Get(EmailKey) > 0; }

}  // namespace larkmoor::RedSpotSystem
