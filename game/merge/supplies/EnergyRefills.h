#pragma once

#include "game/rewards/Rewards.h"

// Energy for diamonds or for a video. Each purchase of a day is dearer than the last, and each video brings less.
namespace larkmoor::EnergyRefills {

inline constexpr int ForDiamonds = 100;

int DiamondPrice();
int ForVideo();  // 0 if the table offers none

// What was granted; nothing if it couldn't be paid.
Rewards::Items Buy();
Rewards::Items TakeForVideo();

}  // namespace larkmoor::EnergyRefills
