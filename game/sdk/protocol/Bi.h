#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

// The player and the device at the time of a report.
struct BiEventFacts : Message {
  RECORD(BiEventFacts, Message)
  WIRE(1, PlayerId, uint64_t) = 0;
  WIRE(2, PlayerType, larkmoor::PlayerType) = larkmoor::PlayerType::Guest;
  WIRE(3, PlayerName, std::string);
  WIRE(4, PlayerEmail, std::string);
  WIRE(5, FacebookId, std::string);
  WIRE(6, FacebookEmail, std::string);
  WIRE(7, FacebookName, std::string);
  WIRE(8, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
  WIRE(9, RevenueUsdCents, uint64_t) = 0;
  WIRE(10, Member, bool) = false;
  WIRE(11, MemberAge, uint32_t) = 0;
  WIRE(12, MemberTime, uint64_t) = 0;
  WIRE(13, Environment, std::string);
  WIRE(14, ClientVersion, std::string);
  WIRE(15, ResourceVersion, std::string);
  WIRE(16, InstalledAt, uint64_t) = 0;
  WIRE(17, CreatedAt, uint64_t) = 0;
  WIRE(32, AdjustId, std::string);
  WIRE(33, Adid, std::string);
  WIRE(34, Idfa, std::string);
  WIRE(35, DeviceId, std::string);
  WIRE(36, DeviceOsName, std::string);
  WIRE(37, DeviceOsVersion, std::string);
  WIRE(38, DeviceScreenResolution, std::string);
  WIRE(39, DeviceLanguage, std::string);
  WIRE(40, DeviceCountry, std::string);
  WIRE(41, DeviceMemory, std::string);
  WIRE(42, DeviceModel, std::string);
  WIRE(43, DeviceTimezone, std::string);
  WIRE(44, DeviceType, std::string);
  WIRE(45, NetworkType, std::string);
  WIRE(46, Ip, std::string);
  WIRE(47, LocalVersion, uint64_t) = 0;
  WIRE(48, RemoteVersionAck, uint64_t) = 0;
  WIRE(49, RemoteVersionLocal, uint64_t) = 0;
  WIRE(50, HasLogin, bool) = false;
  WIRE(51, HasNetwork, bool) = false;
  WIRE(52, CurrentMemberType, std::string);
  WIRE(53, Abtests, std::string);
  WIRE(54, ClientVersionName, std::string);
  WIRE(55, UserGroupAd, uint64_t) = 0;
  WIRE(56, CommonExtras, std::map<std::string, std::string>);
  WIRE(57, UserGroups, std::map<std::string, std::string>);
  WIRE(58, CampaignTypeCode, int32_t) = 0;
  WIRE(59, GameScheme, std::string);
  WIRE(60, Sequence, uint64_t) = 0;
};

// One report; game/sdk/analytics has what they say.
struct BiEvent : Message {
  RECORD(BiEvent, Message)
  WIRE(1, Common, std::optional<BiEventFacts>);
  WIRE(2, PayloadType, std::string);  // a message's name
  WIRE(3, Payload, WireBytes);
};

struct CSendEvents : Message {
  RECORD(CSendEvents, Message)
  using Reply = struct SSendEvents;
  WIRE(1, BiEvents, std::vector<BiEvent>);  // the oldest first
  WIRE(2, SentAt, uint64_t) = 0;
};
struct SSendEvents : Message {
  RECORD(SSendEvents, Message)
};

}  // namespace larkmoor
