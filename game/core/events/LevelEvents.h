#pragma once
#include "game/core/Event.h"

// A hotel level, from its start window to its result.
namespace larkmoor::Events {

inline constexpr UnsentEvent OnStartLevelBeforeTransScene{"OnStartLevelBeforeTransScene"};
inline constexpr UnsentEvent GET_STAR{"GET_STAR"};
inline constexpr UnsentEvent USE_ITEM{"USE_ITEM"};
inline constexpr UnsentEvent GET_COMBO{"GET_COMBO"};
inline constexpr UnsentEvent ADD_COMBOCOIN{"ADD_COMBOCOIN"};
inline constexpr UnsentEvent SERVE_CUSTOMER{"SERVE_CUSTOMER"};
inline constexpr UnsentEvent LIKE_RECEIVED{"LIKE_RECEIVED"};
inline constexpr UnsentEvent ADD_TIPCOIN{"ADD_TIPCOIN"};
inline constexpr UnsentEvent DISH_SENT{"DISH_SENT"};
inline constexpr UnsentEvent PASS_CHECKPOINT{"PASS_CHECKPOINT"};
inline constexpr UnsentEvent LEVEL_RESULT{"LEVEL_RESULT"};
inline constexpr UnsentEvent CLICK_HOTEL_COMPONENT{"CLICK_HOTEL_COMPONENT"};
inline constexpr UnsentEvent DO_WORK_START{"DO_WORK_START"};
inline constexpr UnsentEvent DO_WORK_DONE{"DO_WORK_DONE"};
inline constexpr UnsentEvent TAKE_GOODS{"TAKE_GOODS"};
inline constexpr UnsentEvent USE_GOODS{"USE_GOODS"};
inline constexpr UnsentEvent THROW_GOODS{"THROW_GOODS"};
inline constexpr UnsentEvent GAME_START{"GAME_START"};
inline constexpr UnsentEvent GAME_END{"GAME_END"};
inline constexpr UnsentEvent GUEST_ENTER{"GUEST_ENTER"};
inline constexpr UnsentEvent GUEST_EXIT{"GUEST_EXIT"};
inline constexpr UnsentEvent GUEST_ENTER_ROOM{"GUEST_ENTER_ROOM"};
inline constexpr UnsentEvent GUEST_FROM_ROOM_INTO_HOTSPRING{"GUEST_FROM_ROOM_INTO_HOTSPRING"};
inline constexpr UnsentEvent GUEST_FROM_HOTSPRING_BACK_ROOM{"GUEST_FROM_HOTSPRING_BACK_ROOM"};
inline constexpr UnsentEvent GUEST_CALL_SPECIAL_SERVICE{"GUEST_CALL_SPECIAL_SERVICE"};
inline constexpr UnsentEvent GUEST_ARRIVED_REST_ZONE{"GUEST_ARRIVED_REST_ZONE"};
inline constexpr UnsentEvent ROOM_SERVICE_GENERATOR_START{"ROOM_SERVICE_GENERATOR_START"};
inline constexpr UnsentEvent ROOM_SERVICE_GENERATOR_STOP{"ROOM_SERVICE_GENERATOR_STOP"};
inline constexpr UnsentEvent GUEST_FINISH_SERVICE{"GUEST_FINISH_SERVICE"};
inline constexpr UnsentEvent GUEST_FINISH{"GUEST_FINISH"};
inline constexpr UnsentEvent GUEST_LIKE{"GUEST_LIKE"};
inline constexpr UnsentEvent MISS_ORDER{"MISS_ORDER"};
inline constexpr UnsentEvent MISS_GUEST{"MISS_GUEST"};
inline constexpr UnsentEvent GUEST_SMILE{"GUEST_SMILE"};
inline constexpr UnsentEvent CLEAN_LEVEL{"CLEAN_LEVEL"};
inline constexpr UnsentEvent GAMEDATA_CHANGE{"GAMEDATA_CHANGE"};
inline constexpr UnsentEvent HOTEL_LEVEL_PASS{"HOTEL_LEVEL_PASS"};
inline constexpr UnsentEvent HOTEL_LEVEL_FAILD{"HOTEL_LEVEL_FAILD"};
inline constexpr UnsentEvent HOTEL_KEEP_WIN_START{"HOTEL_KEEP_WIN_START"};
inline constexpr UnsentEvent HOTEL_KEEP_WIN_END{"HOTEL_KEEP_WIN_END"};
inline constexpr UnsentEvent HOTEL_SHOW_TIP{"HOTEL_SHOW_TIP"};
inline constexpr UnsentEvent FINISH_ROOM_SERVICE{"FINISH_ROOM_SERVICE"};
inline constexpr UnsentEvent GENERTE_ROOM_SERVICE{"GENERTE_ROOM_SERVICE"};
inline constexpr UnsentEvent HOTEL_NEEDITEM{"HOTEL_NEEDITEM"};
inline constexpr UnsentEvent HOTEL_NEEDAREA{"HOTEL_NEEDAREA"};
inline constexpr UnsentEvent HOTEL_CALL_LEVEL_RUSH_ORDER{"HOTEL_CALL_LEVEL_RUSH_ORDER"};
inline constexpr UnsentEvent HOTEL_VIPGUEST_CHECKIN{"HOTEL_VIPGUEST_CHECKIN"};
inline constexpr UnsentEvent HOTEL_MORECOIN_ORDER{"HOTEL_MORECOIN_ORDER"};
inline constexpr UnsentEvent ADD_LOVE_VALUE{"ADD_LOVE_VALUE"};
inline constexpr UnsentEvent HOTEL_LOVER_CALL_ORDER{"HOTEL_LOVER_CALL_ORDER"};
inline constexpr UnsentEvent GUEST_CALL_VENDING_SERVICE{"GUEST_CALL_VENDING_SERVICE"};
inline constexpr UnsentEvent CLOSE_LEVEL_PROPERY_WINDOW{"CLOSE_LEVEL_PROPERY_WINDOW"};
inline constexpr UnsentEvent HOTEL_LEVEL_PASS_CONTINUE{"HOTEL_LEVEL_PASS_CONTINUE"};
inline constexpr UnsentEvent HotelLevelStart{"HotelLevelStart"};
inline constexpr UnsentEvent HotelLevelEnd{"HotelLevelEnd"};
inline constexpr UnsentEvent HotelLevelQuit{"HotelLevelQuit"};
inline constexpr UnsentEvent UseBoost{"UseBoost"};
inline constexpr UnsentEvent UseGameBoost{"UseGameBoost"};
inline constexpr UnsentEvent UseFreeReviveChance{"UseFreeReviveChance"};
inline constexpr UnsentEvent BuyReviveChance{"BuyReviveChance"};
inline constexpr UnsentEvent ROOM_USE{"ROOM_BOOK"};
inline constexpr UnsentEvent HOTEL_CALL_GOLD_ORDER{"HOTEL_GUEST_GOLD_ORDER"};

}  // namespace larkmoor::Events
