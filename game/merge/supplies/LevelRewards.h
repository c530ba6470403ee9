#pragma once

#include <optional>

#include "game/rewards/Rewards.h"

// The gifts for leaving a level of experience behind. Their merge items go to the main board, wherever the player is.
namespace larkmoor::LevelRewards {

Rewards::Items Waiting();  // nothing at the last level

// Takes the step and grants them; none if the points aren't there.
std::optional<Rewards::Items> Claim();

}  // namespace larkmoor::LevelRewards
