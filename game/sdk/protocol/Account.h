#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

// Proves who plays in one way: by checksum, refresh token, social network, e-mail or Apple.
struct CLogin : Message {
  RECORD(CLogin, Message)
  using Reply = struct SLogin;
  WIRE(1, DeviceId, std::string);
  WIRE(2, Checksum, std::string);  // see DeviceChecksum
  WIRE(3, RefreshToken, std::string);
  WIRE(4, FacebookToken, std::string);
  WIRE(5, Email, std::string);
  WIRE(6, Password, std::string);
  WIRE(7, OldDeviceId, std::string);
  WIRE(8, AdjustId, std::string);
  WIRE(16, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
  WIRE(17, InviteCode, std::string);
  WIRE(18, Idfa, std::string);
  WIRE(19, Idfv, std::string);
  WIRE(20, Mac, std::string);
  WIRE(21, AndroidId, std::string);
  WIRE(22, GpsAdid, std::string);
  WIRE(23, FirebaseInstanceId, std::string);
  WIRE(24, GroupId, std::string);
  WIRE(25, AppleIdentityToken, std::string);
  WIRE(26, AppleAuthorizationCode, std::string);
};

ENUM(ServerStatus, Normal, PrepareMaintaining, Maintaining)

struct LoginRegion : Message {
  RECORD(LoginRegion, Message)
  WIRE(1, CountryCode, std::string);
  WIRE(2, CountryName, std::string);
  WIRE(3, RegionCode, std::string);
  WIRE(4, RegionName, std::string);
  WIRE(5, City, std::string);
  WIRE(6, TimeZone, std::string);
};

struct SLogin : Message {
  RECORD(SLogin, Message)
  WIRE(1, PlayerId, uint64_t) = 0;
  WIRE(2, Token, std::string);
  WIRE(3, RefreshToken, std::string);
  WIRE(4, Secret, std::string);
  WIRE(5, Timestamp, uint64_t) = 0;  // of the first login
  WIRE(6, HasUnreadMessages, bool) = false;
  WIRE(7, Abtests, std::map<std::string, std::string>);
  WIRE(8, Config, std::optional<ClientConfig>);
  WIRE(9, ServerStatus, larkmoor::ServerStatus) = larkmoor::ServerStatus::Normal;
  WIRE(10, Region, std::optional<LoginRegion>);
  WIRE(11, FacebookId, std::string);
  WIRE(12, FacebookName, std::string);
  WIRE(13, FacebookEmail, std::string);
  WIRE(14, Expire, uint64_t) = 0;  // how many milliseconds the token lasts
  WIRE(15, HasLegacy, bool) = false;
  WIRE(16, GroupId, std::string);
  WIRE(17, AppleAccountId, std::string);
};

struct CBindFacebook : Message {
  RECORD(CBindFacebook, Message)
  using Reply = struct SBindFacebook;
  WIRE(1, FacebookToken, std::string);
};
struct SBindFacebook : Message {
  RECORD(SBindFacebook, Message)
  WIRE(1, FacebookId, std::string);
  WIRE(2, FacebookName, std::string);
  WIRE(3, FacebookEmail, std::string);
};

struct CUnbindFacebook : Message {
  RECORD(CUnbindFacebook, Message)
  using Reply = struct SUnbindFacebook;
  WIRE(1, DeviceId, std::string);  // by which the player logs in from now on
};
struct SUnbindFacebook : Message {
  RECORD(SUnbindFacebook, Message)
};

struct CBindEmail : Message {
  RECORD(CBindEmail, Message)
  using Reply = struct SBindEmail;
  WIRE(1, Email, std::string);
  WIRE(2, Password, std::string);
};
struct SBindEmail : Message {
  RECORD(SBindEmail, Message)
};

struct CUnbindEmail : Message {
  RECORD(CUnbindEmail, Message)
  using Reply = struct SUnbindEmail;
  WIRE(1, DeviceId, std::string);
};
struct SUnbindEmail : Message {
  RECORD(SUnbindEmail, Message)
};

struct CBindApple : Message {
  RECORD(CBindApple, Message)
  using Reply = struct SBindApple;
  WIRE(1, AppleIdentityToken, std::string);
  WIRE(2, AppleAuthorizationCode, std::string);
};
struct SBindApple : Message {
  RECORD(SBindApple, Message)
  WIRE(17, AppleAccountId, std::string);
};

struct CUnbindApple : Message {
  RECORD(CUnbindApple, Message)
  using Reply = struct SUnbindApple;
  WIRE(1, DeviceId, std::string);
};
struct SUnbindApple : Message {
  RECORD(SUnbindApple, Message)
};

struct CBindFirebase : Message {
  RECORD(CBindFirebase, Message)
  using Reply = struct SBindFirebase;
  WIRE(1, FirebaseInstanceId, std::string);
};
struct SBindFirebase : Message {
  RECORD(SBindFirebase, Message)
};

struct CGetTestGroups : Message {
  RECORD(CGetTestGroups, Message)
  using Reply = struct SGetTestGroups;
  WIRE(1, GroupId, std::string);
};
struct SGetTestGroups : Message {
  RECORD(SGetTestGroups, Message)
  WIRE(1, GroupIds, std::vector<std::string>);
};

struct CCheckDeleteAccount : Message {
  RECORD(CCheckDeleteAccount, Message)
  using Reply = struct SCheckDeleteAccount;
};
struct SCheckDeleteAccount : Message {
  RECORD(SCheckDeleteAccount, Message)
  WIRE(1, Result, bool) = false;
};

struct CDeleteAccount : Message {
  RECORD(CDeleteAccount, Message)
  using Reply = struct SDeleteAccount;
  WIRE(1, Confirm, bool) = false;
};
struct SDeleteAccount : Message {
  RECORD(SDeleteAccount, Message)
};

}  // namespace larkmoor
