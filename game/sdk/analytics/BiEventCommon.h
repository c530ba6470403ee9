/*
 * Lays out the reports that the services share: sessions, purchases, errors, debugging, live
 * events and adverts. A sender fills one event record and puts it in a Payload, which
 * BIManager::SendCommonEvent accepts. Most of the later records carry their details twice over in
 * kind: Params is a list read by position, Extras a map read by key. Unlike the game's own
 * Payload, this one has no field for the player's standing.
 */
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/types/OneOf.h"
#include "game/sdk/analytics/CommonEventType.h"

// The services' reports as they travel. BIManager builds them.
namespace larkmoor::BiEventCommon {

using TextMap = std::map<std::string, std::string>;

// Times in milliseconds need the 64 bits: 32 would run out after about 49.7 days. Both are
// unsigned, so an end before its start, which a changed device clock can cause, gives a huge
// number when subtracted and not a negative one.
struct SessionEvent : engine::Message {
  RECORD(SessionEvent, engine::Message)
  WIRE(1, SessionStartTime, uint64_t) = 0;  // milliseconds, by the device's clock
  WIRE(2, SessionEndTime, uint64_t) = 0;
};

// IapStep needs `enum` before it because the field hides the type's name. Left unset it reads
// Start, which is a real step and not a "none".
struct IapDetail : engine::Message {
  RECORD(IapDetail, engine::Message)
  WIRE(1, IapStep, enum IapStep){};
  WIRE(2, ProductId, std::string);
  WIRE(3, PaymentId, std::string);
  WIRE(4, Data, std::string);
  WIRE(5, TransactionId, std::string);
};

// BIManager.h declares this struct ahead by name, so it must stay a struct in this namespace.
// Stack holds one text, Stacks a list with an entry for each line.
struct ErrorEvent : engine::Message {
  RECORD(ErrorEvent, engine::Message)
  WIRE(1, Protocol, std::string);  // the request that failed, if any
  WIRE(2, Errno, std::string);     // the kind of error
  WIRE(3, Errmsg, std::string);
  WIRE(4, Stack, std::string);
  WIRE(5, LogType, std::string);
  WIRE(6, Stacks, std::vector<std::string>);  // line by line
};

// A map holds each key once, so a second value for the same key can't travel beside the first.
// Tags is a list: it keeps its order and may repeat.
struct DebugEvent : engine::Message {
  RECORD(DebugEvent, engine::Message)
  WIRE(1, Infos, TextMap);
  WIRE(2, Tags, std::vector<std::string>);
};

// The place of a value in Params is its only label. With {name, size}, the name is entry 0 and the
// size entry 1, so a value put in front shifts the meaning of those after it. Values that may be
// absent fit better in Extras, under a key.
struct CommonGameEvent : engine::Message {
  RECORD(CommonGameEvent, engine::Message)
  WIRE(1, CommonGameEventType, enum CommonGameEventType){};
  WIRE(2, Params, std::vector<std::string>);
  WIRE(3, Extras, TextMap);
};

// EventType is text here, where the hotel's OpsEvent has an enumeration: a new live event needs a
// new string but no new number. EventAction is still an enumeration, and None if unset.
struct CommonOpsEvent : engine::Message {
  RECORD(CommonOpsEvent, engine::Message)
  WIRE(1, EventId, std::string);
  WIRE(2, EventType, std::string);
  WIRE(3, EventAction, CommonOpsEventAction){};
  WIRE(4, Params, std::vector<std::string>);
  WIRE(5, Extras, TextMap);
};

// Type and Reason both start at a zero that means none, so a report without a failure can leave
// Reason alone. Placement travels as text, though BIManager also takes it as an enumeration.
struct CommonMonetizationAdEvent : engine::Message {
  RECORD(CommonMonetizationAdEvent, engine::Message)
  WIRE(1, MonetizationEventType, CommonMonetizationAdEventType){};
  WIRE(2, Reason, CommonMonetizationAdEventFailedReason){};
  WIRE(3, Placement, std::string);
  WIRE(4, Params, std::vector<std::string>);
  WIRE(5, Extras, TextMap);
};

// As with adverts, a zero Reason means that there is none. ProductId and TransctionId have fields
// of their own and need no place in Params.
struct CommonMonetizationIAPEvent : engine::Message {
  RECORD(CommonMonetizationIAPEvent, engine::Message)
  WIRE(1, MonetizationEventType, CommonMonetizationIAPEventType){};
  WIRE(2, Reason, CommonMonetizationIAPEventFailedReason){};
  WIRE(3, Placement, std::string);
  WIRE(4, ProductId, std::string);
  WIRE(5, TransctionId, std::string);
  WIRE(6, Params, std::vector<std::string>);
  WIRE(7, Extras, TextMap);
};

// The name for this family of messages, different from the one in BiEventLarkmoor. Being inline,
// it is one object however many sources include the header.
inline constexpr std::string_view PayloadType = "BiEventCommon";

// Holds one event at a time, and the case number says which: 13 is a CommonGameEvent, 14 a
// CommonOpsEvent. Number 10 is not in use here. BIManager.h declares this struct ahead too.
struct Payload : engine::Message {
  RECORD(Payload, engine::Message)
  ONEOF(Event, engine::Case<8, SessionEvent>, engine::Case<9, IapDetail>, engine::Case<11, ErrorEvent>,
        engine::Case<12, DebugEvent>, engine::Case<13, CommonGameEvent>, engine::Case<14, CommonOpsEvent>,
        engine::Case<15, CommonMonetizationAdEvent>, engine::Case<16, CommonMonetizationIAPEvent>);
};

}  // namespace larkmoor::BiEventCommon
