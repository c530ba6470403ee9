#pragma once
#include "game/core/Event.h"

namespace larkmoor {
enum class HotelGGEventTypeEnum;
}  // namespace larkmoor

// The guides that take a player by the hand.
namespace larkmoor::Events {

inline constexpr Event<HotelGGEventTypeEnum, int /*paramId*/> GUIDE_GAME_EVENT{"GUIDE_GAME_EVENT"};
inline constexpr Event<int /*groupId*/> HOTEL_GAMEGUIDE_END{"HOTEL_GAMEGUIDE_END"};
inline constexpr Event<int /*groupId*/> HOTEL_GAMEGUIDE_START{"HOTEL_GAMEGUIDE_START"};

}  // namespace larkmoor::Events
