#pragma once
#include <string>

#include "engine/core/Math.h"
#include "game/core/Event.h"

// Short explanations that the player has asked for.
namespace larkmoor::Events {

inline constexpr Event<engine::Vec2 /*in the world*/, std::string /*text*/> HOTEL_SHOW_TIP{"HOTEL_SHOW_TIP"};

}  // namespace larkmoor::Events
