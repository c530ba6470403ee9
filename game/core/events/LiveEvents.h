#pragma once
#include "game/core/Event.h"

namespace larkmoor::Activity {
enum class State;
}

// Live events.
namespace larkmoor::Events {

inline constexpr Event<> ACTIVITY_UPDATE{"ACTIVITY_UPDATE"};

inline constexpr UnsentEvent ADD_FOODBAG_COUNT{"ADD_FOODBAG_COUNT"};
inline constexpr UnsentEvent REFRESH_FOODBAG{"REFRESH_FOODBAG"};
inline constexpr UnsentEvent ADD_MERGE_COUNT{"ADD_MERGE_COUNT"};
inline constexpr UnsentEvent SPEEDRACE_AI_UPDATE{"SPEEDRACE_AI_UPDATE"};
inline constexpr UnsentEvent SPEEDRACE_TIMER_UPDATE{"SPEEDRACE_TIMER_UPDATE"};
inline constexpr UnsentEvent SPEED_STOP_RACE_AI{"SPEED_STOP_RACE_AI"};
inline constexpr Event<Activity::State /*before*/, Activity::State /*now*/> OnActivityStateChanged{
    "OnActivityStateChanged"};
inline constexpr UnsentEvent OnBattlePassMainUIShow{"OnBattlePassMainUIShow"};
inline constexpr UnsentEvent OnBattlePassMainUIHide{"OnBattlePassMainUIHide"};
inline constexpr UnsentEvent OnEasterEggExchangeSuccess{"OnEasterEggExchangeSuccess"};
inline constexpr UnsentEvent OnSakuraExchangeSuccess{"OnSakuraExchangeSuccess"};
inline constexpr Event<> OnActivityLevelObjClose{"OnActivityLevelObjClose"};
inline constexpr UnsentEvent OnBattlePassProgressChange{"OnBattlePassProgressChange"};
inline constexpr UnsentEvent HOTEL_LEVELRUSH_NEXTDAY{"HOTEL_LEVELRUSH_NEXTDAY"};
inline constexpr UnsentEvent HOTEL_LEVEL_TASKTIMEOUT{"HOTEL_LEVEL_TASKTIMEOUT"};
inline constexpr UnsentEvent HOTEL_RemoveButton_RecallBundle{"HOTEL_RemoveButton_RecallBundle"};
inline constexpr UnsentEvent HOTEL_RemoveButton_RecallTask{"HOTEL_RemoveButton_RecallTask"};
inline constexpr UnsentEvent HOTEL_PurchaseSuccess_Recall{"HOTEL_PurchaseSuccess_Recall"};
inline constexpr UnsentEvent FinishSpeedRace{"FinishSpeedRace"};
inline constexpr UnsentEvent SpeedRaceStateChange{"SpeedRaceStateChange"};
inline constexpr UnsentEvent FinishRankList{"FinishRankList"};
inline constexpr UnsentEvent RankListAIUpdate{"RankListAIUpdate"};
inline constexpr UnsentEvent RankListReSort{"RankListReSort"};
inline constexpr UnsentEvent RankListAddStar{"RankListAddStar"};
inline constexpr UnsentEvent AddMergeCountAnimation{"AddMergeCountAnimation"};
inline constexpr UnsentEvent CloseMergeEassterMainWnd{"CloseMergeEassterMainWnd"};

}  // namespace larkmoor::Events
