/*
 * Declares advert events as constants, each with its text and the types of the arguments it
 * carries.
 */
#pragma once
#include "game/core/Event.h"

// Adverts, and what videos pay.
namespace larkmoor::Events {

inline constexpr Event<> WatchRewardVideo{"WatchRewardVideo"};
inline constexpr Event<> WatchIntervalAd{"WatchIntervalAd"};
inline constexpr Event<> HOTEL_ADSTASK_INIT_DONE{"HOTEL_ADSTASK_INIT_DONE"};
// The two ints have the same type, so the compiler can't notice item and count being swapped.
inline constexpr Event<bool /*watched*/, int /*item*/, int /*count*/> HOTEL_ADSTASK_FINISH_ONE{
    "HOTEL_ADSTASK_FINISH_ONE"};
inline constexpr Event<> HOTEL_ADSTASK_NEW{"HOTEL_ADSTASK_NEW"};
inline constexpr Event<> M3_RV_SHOP_REFRESH{"M3_RV_SHOP_REFRESH"};
inline constexpr Event<> RV_SHOP_DATA_CHANGE{"RV_SHOP_DATA_CHANGE"};
inline constexpr Event<> RV_SHOP_REFRESH_ICON{"RV_SHOP_REFRESH_ICON"};

}  // namespace larkmoor::Events
