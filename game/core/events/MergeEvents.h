#pragma once
#include "game/core/Event.h"

// The merge board and its orders.
namespace larkmoor::Events {

inline constexpr Event<> MergeSuccess{"MergeSuccess"};
inline constexpr Event<> MergeChangeReward{"MergeChangeReward"};

}  // namespace larkmoor::Events
