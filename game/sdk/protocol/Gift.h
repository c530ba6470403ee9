#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

inline constexpr int MostGiftsInDay = 10;  // that the server lets a player claim

ENUM(GiftStatus, Sent, Claimed, Asked, Helped)

struct GiftInfo : Message {
  RECORD(GiftInfo, Message)
};

// Energy that one friend has sent to another, or has asked for.
struct Gift : Message {
  RECORD(Gift, Message)
  WIRE(1, GiftId, std::string);
  WIRE(3, SenderFacebookId, std::string);
  WIRE(4, ReceiverFacebookId, std::string);
  WIRE(5, Expire, uint64_t) = 0;
  WIRE(6, GiftStatus, larkmoor::GiftStatus) = larkmoor::GiftStatus::Sent;
  WIRE(7, GiftInfo, std::optional<larkmoor::GiftInfo>);
  WIRE(8, IsToday, bool) = false;
};

struct CListGifts : Message {
  RECORD(CListGifts, Message)
  using Reply = struct SListGifts;
};
struct SListGifts : Message {
  RECORD(SListGifts, Message)
  WIRE(1, Gifts, std::vector<Gift>);
};

struct CSendGifts : Message {
  RECORD(CSendGifts, Message)
  using Reply = struct SSendGifts;
  WIRE(1, TargetFacebookIds, std::vector<std::string>);
  WIRE(2, GiftInfo, std::optional<larkmoor::GiftInfo>);
};
struct SSendGifts : Message {
  RECORD(SSendGifts, Message)
};

struct CClaimGifts : Message {
  RECORD(CClaimGifts, Message)
  using Reply = struct SClaimGifts;
  WIRE(1, GiftIds, std::vector<std::string>);
};
struct SClaimGifts : Message {
  RECORD(SClaimGifts, Message)
  WIRE(1, GiftIds, std::vector<std::string>);
};

struct CAskGifts : Message {
  RECORD(CAskGifts, Message)
  using Reply = struct SAskGifts;
  WIRE(1, TargetFacebookIds, std::vector<std::string>);
  WIRE(2, GiftInfo, std::optional<larkmoor::GiftInfo>);
};
struct SAskGifts : Message {
  RECORD(SAskGifts, Message)
};

struct CReplyGifts : Message {
  RECORD(CReplyGifts, Message)
  using Reply = struct SReplyGifts;
  WIRE(1, GiftIds, std::vector<std::string>);
};
struct SReplyGifts : Message {
  RECORD(SReplyGifts, Message)
  WIRE(1, GiftIds, std::vector<std::string>);
};

}  // namespace larkmoor
