#pragma once
#include "game/core/Registry.h"

// What guides need to know of features above them, and the other way round.
namespace larkmoor::GuideHooks {

inline constinit Hook<bool()> HasOpenChest;     // one is being opened on the board
inline constinit Hook<bool()> HasWaitingGifts;  // beside the board
inline constinit Hook<bool(int taskId, int roomId)> IsOrderDone;

// A new player who has merged and cleaned is shown the first place, instead of where the button leads.
inline constinit Hook<bool()> OfferFirstPlace;

}  // namespace larkmoor::GuideHooks
