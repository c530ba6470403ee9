#include <doctest/doctest.h>

#include <sstream>

#include "engine/net/Digest.h"
#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "game/sdk/protocol/APIConfig.h"
#include "game/sdk/protocol/BundleActivity.h"
#include "game/sdk/protocol/Envelopes.h"
#include "game/sdk/protocol/Leaderboard.h"
#include "game/sdk/protocol/Personas.h"
#include "game/sdk/protocol/PlayerProperties.h"
#include "game/sdk/protocol/RemoteConfig.h"
#include "game/sdk/protocol/Shop.h"
#include "game/sdk/protocol/Upload.h"
#include "tests/game/Child.h"

using namespace larkmoor;

namespace {

struct Sample {
  std::string hex, json;
};
using Samples = std::map<std::string, Sample, std::less<>>;

std::string FromHex(std::string_view hex) {
  std::string bytes;
  for (size_t i = 0; i < hex.size(); i += 2) bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
  return bytes;
}

void Compare(Samples& samples, ValueRef read, ValueRef written) {
  const std::string name(read.type->name);
  CAPTURE(name);
  const auto sample = samples.extract(name);
  REQUIRE(sample);
  REQUIRE(FromJson(written, sample.mapped().json));
  CHECK(ToHex(ToWire(written)) == sample.mapped().hex);
  REQUIRE(FromWire(read, FromHex(sample.mapped().hex)));
  CHECK(EqualValues(read, written));
  if (name[0] == 'C') CHECK(bool(APIConfig::Find(name)) == (name != "CListProfiles"));
}

template <class... Messages>
void CompareEach(Samples& samples) {
  (Compare(samples, *std::make_unique<Messages>(), *std::make_unique<Messages>()), ...);
}

template <class... Requests>
void CompareWithReplies(Samples& samples) {
  CompareEach<Requests..., typename Requests::Reply...>(samples);
}

}  // namespace

TEST_CASE("every request and reply is written and read as a stock library does it") {
  Samples samples;
  Child peer({"node", BuildFolder() / "peers/messages.js"});
  for (std::string line; !(line = peer.Line()).empty();) {
    std::istringstream words(line);
    std::string name, hex, json;
    std::getline(words >> name >> hex, json);
    samples[name] = {hex.substr(1), json};
  }
  CompareWithReplies<
      CHeartBeat, CGetConfig, CListAnnouncements, CGetSegmentationConfig, CLogin, CBindFacebook, CUnbindFacebook,
      CBindEmail, CUnbindEmail, CBindApple, CUnbindApple, CBindFirebase, CGetTestGroups, CCheckDeleteAccount,
      CDeleteAccount, CInviteFinished, CListInvited, CGetPlayerProperties, CGetPersonas, CUpdatePersonas, CGetProfile,
      CCreateProfile, CUpdateProfile, CListProfiles, CUploadFile, CGetShopConfig, CListMail, CClaimMail,
      CCheckClaimMail, CCheckClaimMails, CClaimCoupon, CListGifts, CSendGifts, CClaimGifts, CAskGifts, CReplyGifts,
      CGetResActivities, CGetActivityTimes, CGetActivities, CGetBundles, CGetResBundles, CGetNewResBundles,
      CSendUserComplainMessage, CListUserComplainMessage, CCheckUserComplainMessage, CAutoSendUserComplainMessage,
      CListLeaderboard, CListLeaderboardFriends, CUpdateLeaderboard, CGetAdMediationConfigs, CSendEvents>(samples);
  CHECK(samples.empty());
}

TEST_CASE("messages whose numbers one wouldn't guess") {
  const std::pair<std::string, std::string_view> cases[] = {
      {ToWire(SGetConfig{.Config = ClientConfig{.Json = "{}"}}), "42040a027b7d"},
      {ToWire(SLogin{.GroupId = "ab"}), "8201026162"},
      {ToWire(SBindApple{.AppleAccountId = "a"}), "8a010161"},
      {ToWire(CGetProfile{.OldVersion = 300}), "10ac02"},
      {ToWire(SUpdateProfile{.Profile = Profile{.Version = 5}}), "12021005"},
      {ToWire(Personas{.RevenueAdsTotal = 1.5}), "e5020000c03f"},
      {ToWire(Personas{.LastLoginDate = 1}), "b00201"},
      {ToWire(ShopSaleConfig{.ShopSaleData1 = -1}), "20ffffffffffffffffff01"},
      {ToWire(Mail{.LocaleMailInfos = {{"en", {.Title = "Hi"}}}}), "420a0a02656e12040a024869"},
      {ToWire(Gift{.GiftStatus = GiftStatus::Asked}), "3002"},
      {ToWire(CGetResActivities{.Platform = Platform::Google, .Version = 300}), "080310ac02"},
  };
  for (const auto& [bytes, hex] : cases) CHECK(ToHex(bytes) == hex);

  envelope::Response response;
  REQUIRE(FromWire(response, FromHex("081542008204020807")));
  CHECK(response.Payload.Get<SHeartBeat>()->Timestamp == 7);
  CHECK(ToHex(ToWire(response)) == "08158204020807");
}
