/*
 * Declares the events of a level as constants with their texts and argument types. Guests mostly
 * travel as Ref<Guest>, items either as whole HotelItemData or as a bare id, and results as a
 * bool. The game's own types are only declared ahead, which keeps their headers out of this one.
 */
#pragma once
#include "game/core/Event.h"

namespace larkmoor {
class Guest;
// Without a stated base, a scoped enum is an int, so this declaration is enough to pass one along.
// Code that names a value needs the full definition, and that has to keep the same base.
enum class EmployeeType;
enum class HandType;
// An incomplete struct is enough to declare the event; code that makes or reads one needs its
// definition.
struct GeneratorRoomServiceInfo;
struct HotelItemData;
}  // namespace larkmoor

// A hotel level, from its start window to its result.
namespace larkmoor::Events {

inline constexpr Event<> OnStartLevelBeforeTransScene{"OnStartLevelBeforeTransScene"};
inline constexpr Event<EmployeeType, HandType, HotelItemData> TAKE_GOODS{"TAKE_GOODS"};
inline constexpr Event<EmployeeType, HandType, HotelItemData> USE_GOODS{"USE_GOODS"};
// Carries only the item's id, where taking and using goods hand over the whole HotelItemData.
inline constexpr Event<EmployeeType, HandType, int /*itemId*/> THROW_GOODS{"THROW_GOODS"};
inline constexpr Event<> GAME_START{"GAME_START"};
inline constexpr Event<bool /*won*/> GAME_END{"GAME_END"};
inline constexpr Event<Ref<Guest>> GUEST_ENTER{"GUEST_ENTER"};
inline constexpr Event<Ref<Guest>> GUEST_EXIT{"GUEST_EXIT"};
inline constexpr Event<Ref<Guest>> GUEST_ENTER_ROOM{"GUEST_ENTER_ROOM"};
// The tool comes before the guest, as in GUEST_CALL_VENDING_SERVICE.
inline constexpr Event<int /*toolId*/, Ref<Guest>> GUEST_CALL_SPECIAL_SERVICE{"GUEST_CALL_SPECIAL_SERVICE"};
inline constexpr Event<Ref<Guest>> GUEST_ARRIVED_REST_ZONE{"GUEST_ARRIVED_REST_ZONE"};
inline constexpr Event<> ROOM_SERVICE_GENERATOR_START{"ROOM_SERVICE_GENERATOR_START"};
inline constexpr Event<> ROOM_SERVICE_GENERATOR_STOP{"ROOM_SERVICE_GENERATOR_STOP"};
inline constexpr Event<Ref<Guest>> GUEST_FINISH{"GUEST_FINISH"};
inline constexpr Event<Ref<Guest>> GUEST_LIKE{"GUEST_LIKE"};
inline constexpr Event<> MISS_ORDER{"MISS_ORDER"};
// Gives the guest's id and not a Ref, so a listener gets no object to work with.
inline constexpr Event<int /*guestId*/> MISS_GUEST{"MISS_GUEST"};
inline constexpr Event<Ref<Guest>> GUEST_SMILE{"GUEST_SMILE"};
inline constexpr Event<> CLEAN_LEVEL{"CLEAN_LEVEL"};
inline constexpr Event<> GAMEDATA_CHANGE{"GAMEDATA_CHANGE"};
// The id is that of the level to come, not of the one just passed.
inline constexpr Event<int /*next levelId*/> HOTEL_LEVEL_PASS{"HOTEL_LEVEL_PASS"};
inline constexpr Event<> HOTEL_LEVEL_FAILD{"HOTEL_LEVEL_FAILD"};
inline constexpr Event<> HOTEL_KEEP_WIN_START{"HOTEL_KEEP_WIN_START"};
inline constexpr Event<> HOTEL_KEEP_WIN_END{"HOTEL_KEEP_WIN_END"};
inline constexpr Event<GeneratorRoomServiceInfo> FINISH_ROOM_SERVICE{"FINISH_ROOM_SERVICE"};
inline constexpr Event<int /*orders*/> GENERTE_ROOM_SERVICE{"GENERTE_ROOM_SERVICE"};
inline constexpr Event<Ref<Guest>> HOTEL_CALL_LEVEL_RUSH_ORDER{"HOTEL_CALL_LEVEL_RUSH_ORDER"};
inline constexpr Event<Ref<Guest>> HOTEL_VIPGUEST_CHECKIN{"HOTEL_VIPGUEST_CHECKIN"};
inline constexpr Event<Ref<Guest>> HOTEL_MORECOIN_ORDER{"HOTEL_MORECOIN_ORDER"};
inline constexpr Event<int> ADD_LOVE_VALUE{"ADD_LOVE_VALUE"};
inline constexpr Event<Ref<Guest>> HOTEL_LOVER_CALL_ORDER{"HOTEL_LOVER_CALL_ORDER"};
inline constexpr Event<int /*toolId*/, Ref<Guest>> GUEST_CALL_VENDING_SERVICE{"GUEST_CALL_VENDING_SERVICE"};
inline constexpr Event<> HOTEL_LEVEL_PASS_CONTINUE{"HOTEL_LEVEL_PASS_CONTINUE"};
inline constexpr Event<int /*levelId*/> HotelLevelStart{"HotelLevelStart"};
// Has the same argument as GAME_END but is an event of its own, so listening to one doesn't bring
// the other.
inline constexpr Event<bool /*won*/> HotelLevelEnd{"HotelLevelEnd"};
inline constexpr Event<> HotelLevelQuit{"HotelLevelQuit"};
inline constexpr Event<int /*itemId*/, int /*count*/> UseBoost{"UseBoost"};
inline constexpr Event<int /*itemId*/, int /*count*/> UseGameBoost{"UseGameBoost"};
inline constexpr Event<> UseFreeReviveChance{"UseFreeReviveChance"};
inline constexpr Event<> BuyReviveChance{"BuyReviveChance"};
// The constant says CALL where the text says GUEST, so a search for one doesn't find the other.
inline constexpr Event<Ref<Guest>> HOTEL_CALL_GOLD_ORDER{"HOTEL_GUEST_GOLD_ORDER"};

}  // namespace larkmoor::Events
