#pragma once
#include "engine/types/Record.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/GuideEvents.h"

namespace larkmoor {

// What a level's guides can begin with and wait for, as their tables number it; and what the number beside it is.
ENUM(HotelGGEventTypeEnum, None,
     LevelStart,  // the level
     TouchAny, TouchHole, Immediately,
     WorkDone,           // the facility's area
     TouchArea,          // likewise
     HadSome,            // the item that the waiter has taken
     GuideFinished,      // its group
     ArrivedCheckin,     // the guest
     Checkin,            // the guest
     ChooseRoom,         // its area
     ArrivedCheckout,    // the guest
     Checkout,           // the guest
     WaitForSecondsEnd,  // the level
     DropItem,           // the item
     DropLeft, DropRight,
     WaiterArrival,  // the area
     CallRoomService,
     GuestArriveFountain,  // the guest
     GuestArrivePark,      // the guest
     FinishPark, GoldOrder, CallSlotService, ManagerArrival,
     LoverCallService,  // the level
     LevelRushOrder, CallVendorService, PetSkillEnergyFull,
     GuestArrival,  // the area of a service, the stage or a kiosk, where they now wait
     VIPGusetArrivedCheckin = 101, MoreCoinOrderShow)

inline void SendGuideEvent(HotelGGEventTypeEnum type, int paramId = 0) {
  EventDispatcher::DispatchEvent(Events::GUIDE_GAME_EVENT, type, paramId);
}

}  // namespace larkmoor
