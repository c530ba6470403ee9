#pragma once
#include <string>

#include "engine/render/Bitmap.h"
#include "engine/render/Sprite.h"
#include "game/core/Registry.h"

namespace larkmoor {
enum class ActivityMapType;
}

// What the home asks of the events and of the player's friends, who stand above it.
namespace larkmoor::HomeHooks {

inline constinit Hook<engine::SpritePtr()> PlayerPortrait;  // none until the player has a profile

// Shows a picture to friends. The buttons for it are there once this is filled.
inline constinit Hook<void(const engine::Bitmap& picture, const std::string& title, const std::string& text)>
    SharePicture;

// Asks whether the player wants to sign out of the Club.
inline constinit Hook<void()> LeaveClub;

// After a level on an event's map, the player comes back into that event's room. False: there is none, so home it is.
inline constinit Hook<bool(ActivityMapType)> EnterRoomOfMap;

// Whether the season of a room is on, so that it can be furnished; and the way into it, false if it can't be taken.
inline constinit Hook<bool(int roomId)> IsSeasonOn, EnterSeason;

}  // namespace larkmoor::HomeHooks
