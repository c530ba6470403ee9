#pragma once
#include <vector>

#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

class HotelLevelCollection;

// Fills in GameBIManager's record of the level.
namespace LevelReport {

void Won(const HotelLevelCollection& level, int stars, int coins);
void Lost(const HotelLevelCollection& level, int coins);
// All the rest, however it has ended. `boughtChances`: what each was needed for.
void Send(const HotelLevelCollection& level, const std::vector<eFaildConditionType>& boughtChances);

}  // namespace LevelReport

}  // namespace larkmoor
