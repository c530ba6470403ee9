#pragma once
#include <string_view>

#include "game/rewards/Rewards.h"

// What the ad task and the daily video shop have in common.
namespace larkmoor::AdTaskDay {

// Opens the window, unless one has opened by itself too often today, or too recently.
bool AutoPop(std::string_view window);

// Begins that count anew. Players whom the server has put into another group get its tables only here, and only after
// three days, so that no list changes under their hands.
void Reset();
bool IsGroupHoldOver();  // of such a change; the first asking begins the hold

RewardOrigin Origin(const ItemData& first);  // of their prizes

}  // namespace larkmoor::AdTaskDay
