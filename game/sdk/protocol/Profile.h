#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

// The server's copy of the save game.
struct Profile : Message {
  RECORD(Profile, Message)
  WIRE(1, Json, std::string);
  WIRE(2, Version, uint64_t) = 0;
  WIRE(3, Force, bool) = false;  // the game must take it without asking
};

struct CGetProfile : Message {
  RECORD(CGetProfile, Message)
  using Reply = struct SGetProfile;
  WIRE(2, OldVersion, uint64_t) = 0;  // the last one that the server has confirmed
};
struct SGetProfile : Message {
  RECORD(SGetProfile, Message)
  WIRE(1, Profile, std::optional<larkmoor::Profile>);
};

struct CCreateProfile : Message {
  RECORD(CCreateProfile, Message)
  using Reply = struct SCreateProfile;
  WIRE(1, Profile, std::optional<larkmoor::Profile>);
};
struct SCreateProfile : Message {
  RECORD(SCreateProfile, Message)
};

struct CUpdateProfile : Message {
  RECORD(CUpdateProfile, Message)
  using Reply = struct SUpdateProfile;
  WIRE(1, Profile, std::optional<larkmoor::Profile>);
  WIRE(2, OldVersion, uint64_t) = 0;
};
struct SUpdateProfile : Message {
  RECORD(SUpdateProfile, Message)
  WIRE(2, Profile, std::optional<larkmoor::Profile>);
};

struct CListProfiles : Message {
  RECORD(CListProfiles, Message)
  using Reply = struct SListProfiles;
  WIRE(1, FacebookIds, std::vector<std::string>);
  WIRE(2, Routes, std::vector<std::string>);
};
struct SListProfiles : Message {
  RECORD(SListProfiles, Message)
  WIRE(1, Profiles, std::vector<Profile>);
};

}  // namespace larkmoor
