#pragma once
#include <optional>

#include "engine/core/Routine.h"

// Plays the merge board towards the guests' orders. It spends energy and nothing else.
namespace larkmoor::BoardPlayer {

// The best next move on the shown board, not yet begun; none if there is only waiting left.
std::optional<engine::Routine> NextMove();

// In the window of orders: fills one, or leaves.
engine::Routine FillAnOrder();

}  // namespace larkmoor::BoardPlayer
