#pragma once
#include "game/core/Event.h"

namespace larkmoor::Activity {
enum class State;
}

// Live events.
namespace larkmoor::Events {

inline constexpr Event<> ACTIVITY_UPDATE{"ACTIVITY_UPDATE"};

inline constexpr Event<Activity::State /*before*/, Activity::State /*now*/> OnActivityStateChanged{
    "OnActivityStateChanged"};
inline constexpr Event<> OnActivityLevelObjClose{"OnActivityLevelObjClose"};
inline constexpr Event<> OnBattlePassProgressChange{"OnBattlePassProgressChange"};
inline constexpr Event<> EventBattlePassBuyGoldenTicket{"EventBattlePassBuyGoldenTicket"};
inline constexpr Event<> OnBattlePassMainUIShow{"OnBattlePassMainUIShow"};
inline constexpr Event<> OnBattlePassMainUIHide{"OnBattlePassMainUIHide"};
inline constexpr Event<> EventBattlePassStateUpdate{"EventBattlePassStateUpdate"};
inline constexpr Event<int /*coins*/> EventBattlePassCoinsFly{"EventBattlePassCoinsFly"};
inline constexpr Event<> HOTEL_LEVELRUSH_NEXTDAY{"HOTEL_LEVELRUSH_NEXTDAY"};
inline constexpr Event<int /*day*/> HOTEL_LEVEL_TASKTIMEOUT{"HOTEL_LEVEL_TASKTIMEOUT"};
inline constexpr Event<int /*shopId*/> HOTEL_PurchaseSuccess_Recall{"HOTEL_PurchaseSuccess_Recall"};

}  // namespace larkmoor::Events
