#pragma once
#include <string>

#include "game/core/Registry.h"

// What reports say about how the player stands, and only the floors above know. Each is asked anew for every report:
//
//   FILL_HOOK(ReportFacts::Diamond, [] { return HotelDiamondModel::Instance().DiamondNumber(); });
namespace larkmoor::ReportFacts {

inline constinit Hook<int()> Diamond, Coin, Energy, Level, TotalMerge, TotalTask;
inline constinit Hook<int()> BagCount, BagCapacity, EmptyCells, OccupiedCells;
inline constinit Hook<std::string()> BoardType, UserGroup;

}  // namespace larkmoor::ReportFacts
