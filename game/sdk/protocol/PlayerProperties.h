#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

// The forerunner of Personas, which the game uses in its place.
struct PlayerProperties : Message {
  RECORD(PlayerProperties, Message)
  WIRE(1, PlayerId, std::string);
  WIRE(2, PlayerType, uint32_t) = 0;
  WIRE(3, App, std::string);
  WIRE(4, Country, std::string);
  WIRE(5, Platform, std::string);
  WIRE(6, InstalledAt, uint64_t) = 0;
  WIRE(7, ClientVersion, std::string);
  WIRE(8, ResVersion, std::string);
  WIRE(9, DeviceId, std::string);
  WIRE(10, DeviceMemory, std::string);
  WIRE(11, DeviceModel, std::string);
  WIRE(12, DeviceType, std::string);
  WIRE(13, DeviceOsVersion, std::string);
  WIRE(14, DeviceLanguage, std::string);
  WIRE(15, NetworkType, std::string);
  WIRE(16, Email, std::string);
  WIRE(17, FacebookEmail, std::string);
  WIRE(18, FacebookName, std::string);
  WIRE(19, FacebookId, std::string);
  WIRE(20, SourceNetwork, std::string);
  WIRE(21, SourceCampaign, std::string);
  WIRE(22, SourceAdgroup, std::string);
  WIRE(23, SourceCreative, std::string);
  WIRE(24, FirstPayDate, uint64_t) = 0;
  WIRE(25, LastPayDate, uint64_t) = 0;
  WIRE(26, IapTotal, uint64_t) = 0;
  WIRE(27, IapCount, uint64_t) = 0;
  WIRE(28, MostPayProductId, std::string);
  WIRE(29, RecentPayProductId, std::string);
  WIRE(30, LastInterstitialAdsDate, uint64_t) = 0;
  WIRE(31, LastInterstitialAdsPlacement, std::string);
  WIRE(32, InterstitialAdsCount, uint64_t) = 0;
  WIRE(33, MostInterstitialAdsPlacement, std::string);
  WIRE(34, LastRewardVideoDate, uint64_t) = 0;
  WIRE(35, LastRewardVideoPlacement, std::string);
  WIRE(36, RewardVideoCount, uint64_t) = 0;
  WIRE(37, MostRewardVideoPlacement, std::string);
  WIRE(38, LastLoginDate, uint64_t) = 0;
  WIRE(39, LoginTime, uint64_t) = 0;
  WIRE(40, LoginCount, uint64_t) = 0;
  WIRE(41, LoginDays, uint64_t) = 0;
  WIRE(42, LastLevelDate, uint64_t) = 0;
  WIRE(43, MaxLevelId, uint64_t) = 0;
};

struct CGetPlayerProperties : Message {
  RECORD(CGetPlayerProperties, Message)
  using Reply = struct SGetPlayerProperties;
};
struct SGetPlayerProperties : Message {
  RECORD(SGetPlayerProperties, Message)
  WIRE(2, PlayerProperties, std::optional<larkmoor::PlayerProperties>);
};

}  // namespace larkmoor
