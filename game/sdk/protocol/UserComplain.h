#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

ENUM(UserComplainMessageType, Complain, Reply)

// One turn in a player's talk with our support.
struct UserComplainMessage : engine::Message {
  RECORD(UserComplainMessage, engine::Message)
  WIRE(1, PlayerId, uint64_t) = 0;
  WIRE(2, Message, std::string);
  WIRE(3, MessageType, UserComplainMessageType) = UserComplainMessageType::Complain;
  WIRE(4, CreatedAt, uint64_t) = 0;  // milliseconds since 1970
  WIRE(5, Email, std::string);
  WIRE(6, RevenueUsdCents, uint64_t) = 0;
  WIRE(7, LastLevel, uint32_t) = 0;
  WIRE(8, DeviceType, std::string);
  WIRE(9, DeviceModel, std::string);
  WIRE(10, DeviceMemory, std::string);
  WIRE(11, NetworkType, std::string);
  WIRE(12, ResVersion, std::string);
  WIRE(13, NativeVersion, std::string);
  WIRE(14, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
};

struct CSendUserComplainMessage : engine::Message {
  RECORD(CSendUserComplainMessage, engine::Message)
  using Reply = struct SSendUserComplainMessage;
  WIRE(1, Message, std::optional<UserComplainMessage>);
};
struct SSendUserComplainMessage : Message {
  RECORD(SSendUserComplainMessage, Message)
};

struct CListUserComplainMessage : Message {
  RECORD(CListUserComplainMessage, Message)
  using Reply = struct SListUserComplainMessage;
};
struct SListUserComplainMessage : Message {
  RECORD(SListUserComplainMessage, Message)
  WIRE(1, Messages, std::vector<UserComplainMessage>);
};

struct CCheckUserComplainMessage : Message {
  RECORD(CCheckUserComplainMessage, Message)
  using Reply = struct SCheckUserComplainMessage;
};
struct SCheckUserComplainMessage : Message {
  RECORD(SCheckUserComplainMessage, Message)
  WIRE(1, Result, bool) = false;  // there is news
};

struct CAutoSendUserComplainMessage : Message {
  RECORD(CAutoSendUserComplainMessage, Message)
  using Reply = struct SAutoSendUserComplainMessage;
  WIRE(1, Id, uint32_t) = 0;
  WIRE(2, Locale, std::string);
};
struct SAutoSendUserComplainMessage : Message {
  RECORD(SAutoSendUserComplainMessage, Message)
  WIRE(1, Id, uint32_t) = 0;
};

}  // namespace larkmoor
