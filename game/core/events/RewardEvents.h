#pragma once
#include "game/core/Event.h"

// Rewards that are due later, daily ones, and those that are being shown.
namespace larkmoor::Events {

inline constexpr UnsentEvent LOGOUT_SENDCENTER_REWARD{"LOGOUT_SENDCENTER_REWARD"};
inline constexpr UnsentEvent RESIGTER_SENDCENTER_REWARD{"RESIGTER_SENDCENTER_REWARD"};
inline constexpr UnsentEvent CLAIM_DAILY_BONUS{"CLAIM_DAILY_BONUS"};
inline constexpr UnsentEvent CLAIM_ONLINE_REWARD{"CLAIM_ONLINE_REWARD"};
inline constexpr UnsentEvent HOTEL_PIGGYBANK_ADD{"HOTEL_PIGGYBANK_ADD"};
inline constexpr UnsentEvent REWARD_POPUP{"REWARD_POPUP"};
inline constexpr UnsentEvent NOTICE_POPUP{"NOTICE_POPUP"};
inline constexpr UnsentEvent OnFlyStarAudio{"UI_OnFlyStar "};
inline constexpr UnsentEvent OnFlyStarOverAudio{"UI_OnFlyStarOver "};

}  // namespace larkmoor::Events
