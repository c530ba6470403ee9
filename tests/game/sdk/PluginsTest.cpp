#include <doctest/doctest.h>
#include <httplib.h>

#include "engine/net/HttpClient.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Bitmap.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/OnlineEvents.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/DeepLinkPlugin.h"
#include "game/sdk/plugins/FacebookSDKPlugin.h"
#include "game/sdk/plugins/FirebasePlugin.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/social/account/FacebookPicMgr1.h"
#include "tests/ExpectedError.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct Providers : Program {
  SDK& sdk = SDK::GetInstance();

  // The lines of the providers' log since the last call, without their times and providers.
  static std::string Sent() {
    const auto file = Device::DataFolder() / "providers.log";
    std::istringstream lines(AtomicFile::Read(file).value_or(""));
    std::filesystem::remove(file);
    std::string all;
    for (std::string date, time, provider, rest; lines >> date >> time >> provider && std::getline(lines, rest);)
      all += rest.substr(1) + ";";
    return all;
  }
  Providers() { Sent(); }
};

}  // namespace

TEST_CASE_FIXTURE(Providers, "advert revenue is reported by the cent, and by each threshold once a day") {
  const auto before = RemoteConfigHooks::AdRevenueThresholds;
  RemoteConfigHooks::AdRevenueThresholds.Fill([] { return std::vector{0.1f, 0.2f, 0.3f}; });
  const auto earn = [&](double dollars) { return sdk.firebasePlugin->TrackAdRevenue(dollars), Sent(); };
  CHECK(earn(0.008) + earn(-1) == "");
  CHECK(earn(0.003) == "Total_Ads_Revenue_001 0.011 USD;");
  CHECK(earn(0.25).ends_with("0.25 USD;AdLTV_OneDay_Top10Percent 0.1 USD;AdLTV_OneDay_Top20Percent 0.2 USD;"));
  CHECK(earn(0.1) == "Total_Ads_Revenue_001 0.1 USD;AdLTV_OneDay_Top30Percent 0.3 USD;");
  app.world.clock.SetDeviceTime(app.world.clock.DeviceTime() + 86'400'000);
  CHECK(earn(0.15).ends_with(";AdLTV_OneDay_Top10Percent 0.1 USD;"));
  RemoteConfigHooks::AdRevenueThresholds = before;
}

TEST_CASE_FIXTURE(Providers, "attribution counts only real purchases, and what it learns goes into the save") {
  const auto track = [](const char* name, const std::string& info) {
    return SDK::TrackAttribution(name, info), Sent();
  };
  SDK::TrackPurchase("gems", "7", 199, false);
  CHECK(Sent().ends_with("productId=gems revenue=1.99 USD;Purchase 1.99 USD product_id=gems;"));
  SDK::TrackPurchase("gems", "8", 199, true);
  CHECK(Sent().ends_with("isTest=true productId=gems;"));
  CHECK(track("purchase", "{}") + track("heart_beat", "no JSON") + track("unknown", "{}") == "");

  sdk.adjustPlugin->OnAttributionChanged({.trackerName = "Invite", .campaign = "Spring", .clickLabel = "K7"});
  Run(1.5f);
  CHECK(CommonSave().inviteCode == "K7");
  CHECK(CommonSave().marketing.campaign == "Spring");
}

TEST_CASE_FIXTURE(Providers, "a failure that is reported reaches the outside statistics, with what caused it") {
  const ExpectedError expected("Error Type");
  try {
    try {
      throw std::runtime_error("no line");
    } catch (...) {
      std::throw_with_nested(std::runtime_error("lost"));
    }
  } catch (const std::exception& failure) {
    BIManager::SendException(failure, "CLogin");
  }
  CHECK(Sent().ends_with("lost;failure std::runtime_error: no line;"));
}

TEST_CASE("a configuration that can't be read leaves the game without providers, and all who ask get an answer") {
  World world;
  PluginsInfoManager::Instance().LoadPluginConfig("{\"m_Map\": ");
  SDK& sdk = SDK::GetInstance();
  sdk.Initialize(false);
  CHECK_FALSE((sdk.loginService || sdk.firebasePlugin || sdk.adjustPlugin || sdk.AptPlugin));
  bool failed = false;
  FacebookManager::Instance().login.Login([&](const LoginOutcome& outcome) { failed = outcome.error.Failed(); });
  CHECK(failed);
}

TEST_CASE_FIXTURE(Program, "the providers' settings may be enciphered, as tools/encipher writes them") {
  setenv("LARKMOOR_PLUGINS_KEY", "000102030405060708090a0b0c0d0e0f", 1);
  PluginsInfoManager& plugins = PluginsInfoManager::Instance();
  plugins.LoadPluginConfig("IiERt6QPGPE/pCeoBATEcrhER4XpS60rPxj7iyesTNA=");
  CHECK(plugins.UsePlugin("Adjust"));
  setenv("LARKMOOR_PLUGINS_KEY", "ff0102030405060708090a0b0c0d0e0f", 1);
  plugins.LoadPluginConfig("IiERt6QPGPE/pCeoBATEcrhER4XpS60rPxj7iyesTNA=");
  CHECK_FALSE(plugins.UsePlugin("Adjust"));
  unsetenv("LARKMOOR_PLUGINS_KEY");
  plugins.InitImmediately();
}

TEST_CASE_FIXTURE(Providers, "the social network's screens stop the game's time, and never for good") {
  auto& social = static_cast<FacebookSDKPlugin&>(*sdk.loginService);
  app.world.clock.SetScale(2);
  for (const auto& [shown, scale] : {std::pair{true, 2.f}, {false, 0}, {false, 0}, {true, 2}}) {
    social.OnGameVisibilityChanged(shown);
    CHECK(app.world.clock.Scale() == scale);
  }
}

TEST_CASE_FIXTURE(Providers, "a used link isn't kept, and a burst of downloads is told once") {
  DeepLinkPlugin::LinkActivated("larkmoor://open?route=shop&x");
  CHECK_FALSE(Preferences::Shared().Has(DeepLinkPlugin::QueryKey));

  int told = 0;
  EventDispatcher::Instance().AddEventListener(Events::DOWNLOAD_FINISH, &sdk, [&] { ++told; });
  for (int i = 0; i < 5; ++i) {
    EventManager::Trigger(DownloadFileEvent{"notes.txt", "finish"});
    Run(0.4f);
  }
  CHECK(told == 0);
  Run(1);
  CHECK(told == 1);
}

TEST_CASE_FIXTURE(Providers, "a friend's picture is fetched once, and only by an id of digits") {
  httplib::Server network;
  std::atomic<int> requests = 0;
  network.Get(".*", [&](const httplib::Request& request, httplib::Response& response) {
    ++requests;
    response.status = request.path == "/7/picture" ? 200 : 404;
    response.body = Bitmap(84, 84).Png();
  });
  FacebookPicMgr1& pictures = FacebookPicMgr1::Instance();
  pictures.host = "http://127.0.0.1:" + std::to_string(network.bind_to_any_port("127.0.0.1"));
  network.set_keep_alive_max_count(1);
  std::jthread serving([&] { network.listen_after_bind(); });

  std::string got;
  for (const char* id : {"7", "7", "8", "../7", "0"}) {
    pictures.GetFacebookPic(id, [&](const std::string&, SpritePtr picture) { got += picture ? '+' : '-'; });
    HttpClient::Shared().WaitUntilIdle(5);
    Run(0.1f);
  }
  network.stop();
  CHECK(got == "++---");
  CHECK(requests == 2);
}

TEST_CASE("a native plug-in's texts are read") {
  const std::vector<std::string> fields = {"7", "Ann", "", "", "2", "1,x,4"};
  const auto user = UserInfo::Decode(PluginUtil::DecodeStructString(PluginUtil::EncodeStructString(fields)));
  CHECK(user.value().userPermissions == Permissions{kUserPermissionLoginToken, kUserPermissionFriendList});
  CHECK_FALSE(UserInfo::Decode({}));
  CHECK(PluginUtil::DecodeNativeMessage("1\2\2b") == std::vector<std::string>{"1", "", "b"});
  CHECK(PluginUtil::RemoveEmojiFromString("é🎁店") == "é店");
  CHECK(PluginUtil::Float01MapToInteger(0.11f, 20, 10) == 12);
}

TEST_CASE_FIXTURE(Providers, "a group passes each call to each member once") {
  GroupDataStatProvider group;
  for (int i = 0; i < 2; ++i) group.AddService(sdk.firebasePlugin);
  group.TrackLogin("7", 0);
  group.DisposePlugin("all");
  group.TrackLaunch(0);
  CHECK(Sent() == R"(login param={"userId":"7"};)");
}
