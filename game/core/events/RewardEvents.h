#pragma once
#include "game/core/Event.h"

// Daily rewards, and those that are being shown.
namespace larkmoor::Events {

inline constexpr Event<> CLAIM_DAILY_BONUS{"CLAIM_DAILY_BONUS"};
inline constexpr Event<> CLAIM_ONLINE_REWARD{"CLAIM_ONLINE_REWARD"};
inline constexpr Event<> HOTEL_PIGGYBANK_ADD{"HOTEL_PIGGYBANK_ADD"};
inline constexpr Event<> OnFlyStarAudio{"UI_OnFlyStar "};
inline constexpr Event<> OnFlyStarOverAudio{"UI_OnFlyStarOver "};

}  // namespace larkmoor::Events
