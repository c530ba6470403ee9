/*
 * Lays out the hotel's level reports as records whose fields each carry a number. A Payload joins
 * one event with an optional Common, the player's standing that goes beside it. HotelBI takes
 * LevelInfo and OpsEvent as they are, without a Payload, and writes a few of their fields to the
 * trace as text. Within each struct the field numbers must stay distinct, and an unset field keeps
 * the default written beside it.
 */
#pragma once
#include <optional>
#include <string>

#include "engine/types/OneOf.h"
#include "game/sdk/analytics/HotelEventType.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/sdk/analytics/LevelInfo.h"

// The reports of the hotel's levels. They have numbers for travelling, but nothing sends them: see HotelBI.
namespace larkmoor::BiEventBellcrest {

// A count left unset reads 0, the same as a true zero. Only an empty Common in Payload tells that
// nothing was filled in.
struct Common : engine::Message {
  // RECORD repeats the struct's own name and its base, so a struct copied from another needs both
  // checked.
  RECORD(Common, engine::Message)
  WIRE(1, CurrentDiamond, uint64_t) = 0;
  WIRE(2, CurrentCoin, uint64_t) = 0;
  WIRE(3, CurrentEnergy, uint64_t) = 0;
  WIRE(4, MaxMapId, uint32_t) = 0;
  WIRE(5, MaxLevelId, uint32_t) = 0;
  WIRE(6, SettingLanguage, std::string);
  WIRE(7, Offline, bool) = false;
  WIRE(8, Upgrade, std::string);
  WIRE(9, Usergroupad, uint32_t) = 0;
  WIRE(10, CurrentRoomId, uint32_t) = 0;
  WIRE(11, CurrentRoomCompletion, uint32_t) = 0;
};

// The word `enum` before the type is needed because the field has the type's name and would hide
// it. The type is the hotel's GameEventType, not the game's own list of that name. Its zero is
// GameEventFteLaunchApp, so a report whose type was never set looks like a launch.
struct GameEvent : engine::Message {
  RECORD(GameEvent, engine::Message)
  WIRE(1, GameEventType, enum GameEventType){};
  WIRE(2, IsAuto, bool) = false;
  WIRE(3, Status, std::string);
  WIRE(4, Data1, std::string);
  WIRE(5, Data2, std::string);
  WIRE(6, Data3, std::string);
};

// Amount is signed while Current is not: spending 50 of 200 can be written as Amount -50 and
// Current 150.
struct ItemChange : engine::Message {
  RECORD(ItemChange, engine::Message)
  WIRE(1, Item, std::string);
  WIRE(2, BoostId, uint32_t) = 0;
  WIRE(3, CardId, uint64_t) = 0;
  WIRE(4, Amount, int64_t) = 0;
  WIRE(5, Current, uint64_t) = 0;
  WIRE(6, Reason, ItemChangeReason){};
  WIRE(7, Data1, std::string);
  WIRE(8, Data2, std::string);
  WIRE(9, Data3, std::string);
};

struct Decoration : engine::Message {
  RECORD(Decoration, engine::Message)
  WIRE(1, Feature, std::string);
  WIRE(2, RoomId, uint32_t) = 0;
  WIRE(3, RoomEnterTime, uint32_t) = 0;
  WIRE(4, RoomTaskCoin, uint32_t) = 0;
  WIRE(5, RoomItemId, uint64_t) = 0;
  WIRE(6, ItemStyleId, std::string);
  WIRE(7, RoomLevel, uint32_t) = 0;
  WIRE(8, ChangeReason, std::string);
};

// Zero is a real choice in both enumerations: an event left unset reads as GameFeature with
// ShowIcon, so set both. HotelBI.h declares this struct ahead by name, so it must stay a struct in
// this namespace.
struct OpsEvent : engine::Message {
  RECORD(OpsEvent, engine::Message)
  WIRE(1, EventId, std::string);
  WIRE(2, EventType, OpsEventType){};
  WIRE(3, EventAction, OpsEventAction){};
  WIRE(4, IsAuto, bool) = false;
  WIRE(5, Round, uint32_t) = 0;
  WIRE(6, Data1, std::string);
  WIRE(7, Data2, std::string);
};

// Common's type is written with its namespace because the field of that name hides the struct. The
// events are numbered from 10, clear of Common's 1, and a Payload holds one of them at a time.
struct Payload : engine::Message {
  RECORD(Payload, engine::Message)
  WIRE(1, Common, std::optional<BiEventBellcrest::Common>);
  ONEOF(Event, engine::Case<10, LevelInfo>, engine::Case<11, GameEvent>, engine::Case<12, ItemChange>,
        engine::Case<13, Decoration>, engine::Case<14, OpsEvent>);
};

}  // namespace larkmoor::BiEventBellcrest
