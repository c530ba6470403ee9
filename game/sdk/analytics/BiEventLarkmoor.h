#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/types/OneOf.h"
#include "game/sdk/analytics/GameEventType.h"
#include "game/sdk/analytics/ItemChangeReason.h"

// The game's own reports as they travel. LarkmoorBiManager builds them.
namespace larkmoor::BiEventLarkmoor {

using TextMap = std::map<std::string, std::string>;

// How the player stands at that moment.
struct Common : engine::Message {
  RECORD(Common, engine::Message)
  WIRE(1, Diamond, uint64_t) = 0;
  WIRE(2, Coin, uint64_t) = 0;
  WIRE(3, Energy, uint64_t) = 0;
  WIRE(4, TotalLife, uint64_t) = 0;  // seconds played
  WIRE(5, TotalMerge, uint64_t) = 0;
  WIRE(6, TotalTask, uint64_t) = 0;
  WIRE(7, Level, uint32_t) = 0;
  WIRE(8, CurrentRoomId, uint32_t) = 0;
  WIRE(9, CurrentRoomCompletion, uint32_t) = 0;  // places unlocked, in all rooms
  WIRE(10, Abtest, std::string);                 // the player's group
};

struct GameEvent : engine::Message {
  RECORD(GameEvent, engine::Message)
  WIRE(1, GameEventType, enum GameEventType){};
  WIRE(2, IsAuto, bool) = false;
  WIRE(3, Status, std::string);
  WIRE(4, Extras, TextMap);
};

struct ItemChange : engine::Message {
  RECORD(ItemChange, engine::Message)
  WIRE(1, Item, std::string);  // as in "ITEM_DIAMOND"
  WIRE(2, Amount, int64_t) = 0;
  WIRE(3, Current, uint64_t) = 0;
  WIRE(4, Reason, ItemChangeReason){};
  WIRE(5, Extras, TextMap);
};

struct Decoration : engine::Message {
  RECORD(Decoration, engine::Message)
  WIRE(1, Feature, std::string);
  WIRE(2, RoomId, uint32_t) = 0;
  WIRE(3, RoomEnterTime, uint32_t) = 0;
  WIRE(4, RoomTaskCoin, uint32_t) = 0;  // on entering: pieces not bought yet
  WIRE(5, RoomItemId, uint64_t) = 0;    // the place
  WIRE(6, ItemStyleId, std::string);    // the piece
  WIRE(7, GetType, uint32_t) = 0;       // a DecorRoomItemChangeReason
  WIRE(8, Extras, TextMap);
};

struct MergeEvent : engine::Message {
  RECORD(MergeEvent, engine::Message)
  WIRE(1, MergeEventType, enum MergeEventType){};
  WIRE(2, ItemAId, std::string);
  WIRE(3, ItemALevel, uint32_t) = 0;
  WIRE(4, ItemBId, std::string);
  WIRE(5, ItemBLevel, uint32_t) = 0;
  WIRE(6, ItemCId, std::string);
  WIRE(7, ItemCLevel, uint32_t) = 0;
  WIRE(8, IsLock, bool) = false;
  WIRE(9, IsChange, bool) = false;
  WIRE(10, BagRemainCell, uint32_t) = 0;  // items in the bag
  WIRE(11, BagTotalCell, uint32_t) = 0;
  WIRE(12, BoardRemainCell, uint32_t) = 0;  // empty cells
  WIRE(13, StoreCell, uint32_t) = 0;        // occupied cells
  WIRE(14, Extras, TextMap);
};

inline constexpr std::string_view PayloadType = "BiEventLarkmoor";

struct Payload : engine::Message {
  RECORD(Payload, engine::Message)
  WIRE(1, Common, std::optional<BiEventLarkmoor::Common>);
  ONEOF(Event, engine::Case<10, GameEvent>, engine::Case<11, ItemChange>, engine::Case<12, Decoration>,
        engine::Case<13, MergeEvent>);
};

}  // namespace larkmoor::BiEventLarkmoor
