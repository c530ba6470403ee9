#pragma once
#include "game/core/Event.h"

// The merge board and its orders.
namespace larkmoor::Events {

inline constexpr UnsentEvent DAILYTASK_PROGRESS{"DAILYTASK_PROGRESS"};
inline constexpr Event<> MergeSuccess{"MergeSuccess"};
inline constexpr Event<> MergeChangeReward{"MergeChangeReward"};
inline constexpr UnsentEvent MergeRewardAnimation{"MergeRewardAnimation"};

}  // namespace larkmoor::Events
