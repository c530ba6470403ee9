/*
 * Declares the events between levels as constants with their texts and argument types. Ids travel
 * as plain ints, so only the comments tell a tool from a map or a room.
 */
#pragma once
#include "game/core/Event.h"

// Between the levels: the world map, upgrades and reputation.
namespace larkmoor::Events {

inline constexpr Event<int /*toolId*/> HOTELCOMPONENT_UPGRADE{"HOTELCOMPONENT_UPGRADE"};
inline constexpr Event<int /*toolId*/> HOTEL_UPGRADE_START{"HOTEL_UPGRADE_START"};
inline constexpr Event<int /*mapId*/> HOTEL_MAPTIMEREWARD_UNLOCK{"HOTEL_MAPTIMEREWARD_UNLOCK"};
inline constexpr Event<int /*toolId*/> HOTEL_COMPONENT_UNLOCK{"HOTEL_COMPONENT_UNLOCK"};
inline constexpr Event<> HOTEL_LEVELREWARD_REFRESH{"HOTEL_LEVELREWARD_REFRESH"};
inline constexpr Event<int /*mapId*/> OnDebugUnlockMap{"OnDebugUnlockMap"};
inline constexpr Event<> LEVELREWARD_SHOW_END{"LEVELREWARD_SHOW_END"};
// The map comes first and the level second.
inline constexpr Event<int /*mapId*/, int /*level*/> OnReputationUpLv{"OnReputationUpLv"};
inline constexpr Event<> StartDragWorldBg{"StartDragWorldBg"};
// The room comes before the map here, so the map is the second argument, not the first as in
// OnReputationUpLv.
inline constexpr Event<int /*roomId*/, int /*mapId*/> StartEnterRoom{"StartEnterRoom"};
// The text has a HOME_ prefix although the constant is declared with the hotel's events.
inline constexpr Event<int /*mapId*/> OnUnlockMap{"HOME_ONUNLOCKMAP"};
inline constexpr Event<> OnLevelRewardShow{"HOME_ONLEVELREWARDSHOW"};
inline constexpr Event<> OnFlyReputationExp{"Home_OnFlyReputationExp"};
inline constexpr Event<> OnFlyReputationExpAttach{"Home_OnFlyReputationExpAttach"};
inline constexpr Event<> OnUnlockReputation{"ON_UNLOCKREPUTATION"};

}  // namespace larkmoor::Events
