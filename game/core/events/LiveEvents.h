/*
 * Declares the events around live activities as constants in two kinds. An Event lists the types
 * it carries, and empty brackets mean it carries nothing. An UnsentEvent has a text but no list of
 * types. Both kinds stand mixed here, so the type at the start of a line has to be read before a
 * constant is used.
 */
#pragma once
#include "game/core/Event.h"

namespace larkmoor::Activity {
// A scoped enum declared ahead is already a complete type based on int, which is all the event
// below needs. Code that compares with a certain state has to include the definition.
enum class State;
}

// Live events.
namespace larkmoor::Events {

inline constexpr Event<> ACTIVITY_UPDATE{"ACTIVITY_UPDATE"};

inline constexpr UnsentEvent ADD_FOODBAG_COUNT{"ADD_FOODBAG_COUNT"};
inline constexpr UnsentEvent REFRESH_FOODBAG{"REFRESH_FOODBAG"};
inline constexpr UnsentEvent ADD_MERGE_COUNT{"ADD_MERGE_COUNT"};
// Both arguments have the same type, so only their order tells them apart: the state that was left
// first, the new one second. Swapped, the change would read backwards and still compile.
inline constexpr Event<Activity::State /*before*/, Activity::State /*now*/> OnActivityStateChanged{
    "OnActivityStateChanged"};
inline constexpr UnsentEvent ENDLESS_ACTIVITY_ENERGY_CHANGED{"ENDLESS_ACTIVITY_ENERGY_CHANGED"};
inline constexpr UnsentEvent NO_DIE_CHALLENGE_ENERGY_CHANGED{"NO_DIE_CHALLENGE_ENERGY_CHANGED"};
inline constexpr UnsentEvent COLLECTION_RANK_ACTIVITY_STATE_CHANGED{"COLLECTION_RANK_ACTIVITY_STATE_CHANGED"};
inline constexpr UnsentEvent GALLERY_GET_NEW_CARD{"GALLERY_GET_NEW_CARD"};
inline constexpr UnsentEvent GALLERY_CARD_VISITED{"GALLERY_CARD_VISITED"};
inline constexpr UnsentEvent GALLERY_LOTTERY_BEGIN{"GALLERY_LOTTERY_BEGIN"};
inline constexpr UnsentEvent GALLERY_LOTTERY_CLOSED{"GALLERY_LOTTERY_CLOSED"};
inline constexpr UnsentEvent GALLERY_ACHIEVEMENT_CLOSED{"GALLERY_ACHIEVEMENT_CLOSED"};
inline constexpr UnsentEvent GALLERY_SPIN_BEGIN{"GALLERY_SPIN_BEGIN"};
inline constexpr UnsentEvent GALLERY_SPIN_CLOSED{"GALLERY_SPIN_CLOSED"};
inline constexpr UnsentEvent GALLERY_SPIN_ONE_MORE{"GALLERY_SPIN_ONE_MORE"};
inline constexpr UnsentEvent GALLERY_GET_NEW_ACTIVITY_CARD{"GALLERY_GET_NEW_ACTIVITY_CARD"};
inline constexpr UnsentEvent GALLERY_REFRESH_ACTIVITY_MAIN_UI{"GALLERY_REFRESH_ACTIVITY_MAIN_UI"};
inline constexpr UnsentEvent LEVELPASSBONUS_REFRESH_ACTIVITY_MAIN_UI{"LEVELPASSBONUS_REFRESH_ACTIVITY_MAIN_UI"};
inline constexpr UnsentEvent BUY_GOLDENCOUPON_REFRESH_ACTIVITY_UI{"BUY_GOLDENCOUPON_REFRESH_ACTIVITY_UI"};
inline constexpr UnsentEvent GET_GOLDENCOUPON_REWARD_REFRESH_ACTIVITY_UI{"GET_GOLDENCOUPON_REWARD_REFRESH_ACTIVITY_UI"};
inline constexpr UnsentEvent WIN_STREAK_DES_UI_SHOW{"WIN_STREAK_DES_UI_SHOW"};
inline constexpr UnsentEvent WIN_STREAK_DES_UI_HIDE{"WIN_STREAK_DES_UI_HIDE"};
inline constexpr UnsentEvent ACTIVITY_STAGE_COMPLETED{"ACTIVITY_STAGE_COMPLETED"};
inline constexpr UnsentEvent THANKSGIVING_ACTIVITY_BUTTON_GUIDE{"THANKSGIVING_ACTIVITY_BUTTON_GUIDE"};
inline constexpr UnsentEvent XMAS_BELL_NUM_CHANGED{"XMAS_BELL_NUM_CHANGED"};
inline constexpr UnsentEvent XMAS_DECORATION_UNLOCK_STATE_CHANGED{"XMAS_DECORATION_UNLOCK_STATE_CHANGED"};
inline constexpr UnsentEvent OnEasterEggExchangeSuccess{"OnEasterEggExchangeSuccess"};
inline constexpr UnsentEvent OnSakuraExchangeSuccess{"OnSakuraExchangeSuccess"};
inline constexpr Event<> OnActivityLevelObjClose{"OnActivityLevelObjClose"};
// The battle pass events from here to EventBattlePassCoinsFly are of the kind that lists its
// arguments, and just the last of them carries one.
inline constexpr Event<> OnBattlePassProgressChange{"OnBattlePassProgressChange"};
inline constexpr Event<> EventBattlePassBuyGoldenTicket{"EventBattlePassBuyGoldenTicket"};
inline constexpr Event<> OnBattlePassMainUIShow{"OnBattlePassMainUIShow"};
inline constexpr Event<> OnBattlePassMainUIHide{"OnBattlePassMainUIHide"};
inline constexpr Event<> EventBattlePassStateUpdate{"EventBattlePassStateUpdate"};
// The number is an amount of coins, not an id.
inline constexpr Event<int /*coins*/> EventBattlePassCoinsFly{"EventBattlePassCoinsFly"};
inline constexpr Event<> HOTEL_LEVELRUSH_NEXTDAY{"HOTEL_LEVELRUSH_NEXTDAY"};
// Carries the day as an int, while HOTEL_LEVELRUSH_NEXTDAY above carries nothing, so its listeners
// have to find the day elsewhere.
inline constexpr Event<int /*day*/> HOTEL_LEVEL_TASKTIMEOUT{"HOTEL_LEVEL_TASKTIMEOUT"};
inline constexpr UnsentEvent HOTEL_RemoveButton_RecallBundle{"HOTEL_RemoveButton_RecallBundle"};
inline constexpr UnsentEvent HOTEL_RemoveButton_RecallTask{"HOTEL_RemoveButton_RecallTask"};
// Carries the shop id, unlike the two recall events above it, which have no list of types.
inline constexpr Event<int /*shopId*/> HOTEL_PurchaseSuccess_Recall{"HOTEL_PurchaseSuccess_Recall"};
inline constexpr UnsentEvent AddMergeCountAnimation{"AddMergeCountAnimation"};
inline constexpr UnsentEvent CloseMergeEassterMainWnd{"CloseMergeEassterMainWnd"};
// The text is longer than the constant's name: it ends in the name of a controller. The event for
// closing below is built the same way, so the two texts differ only in OPEN and CLOSE.
inline constexpr UnsentEvent GALLERY_RESTAURANT_CARDS_WINDOW_OPEN{
    "GALLERY_RESTAURANT_CARDS_WINDOW_OPEN_GalleryRestaurantsUIController"};
inline constexpr UnsentEvent GALLERY_RESTAURANT_CARDS_WINDOW_CLOSE{
    "GALLERY_RESTAURANT_CARDS_WINDOW_CLOSE_GalleryRestaurantsUIController"};

}  // namespace larkmoor::Events
