#include <doctest/doctest.h>
#include <fcntl.h>
#include <httplib.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "engine/ui/InputField.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"
#include "game/sdk/protocol/Body.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "tests/game/Online.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

// The cases share a data folder.
struct NoEarlierPlayer {
  NoEarlierPlayer() { Forget(); }
  ~NoEarlierPlayer() { Forget(); }
  static void Forget() {
    Preferences::Shared().DeleteAll();
    for (const char* file : {"save", "save.previous", "save.replaced"})
      std::filesystem::remove(Device::DataFolder() / file);
  }
};

// A new player, logged in. Nothing settles their conflicts but the test.
struct LoggedIn : NoEarlierPlayer, EmptyWorld {
  LogBook log;
  Online online;
  StorageManager& storage = StorageManager::Instance();
  AccountManager& account = AccountManager::Instance();
  ProfileSync& sync = ProfileSync::Instance();

  LoggedIn() {
    storage.Init();
    account.Init();
    REQUIRE(Done([&](auto onDone) { account.Login(onDone); }));
  }

  bool Done(const std::function<void(Callback<bool>)>& begin) {
    const auto answers = std::make_shared<std::vector<bool>>();
    begin([answers](bool done) { answers->push_back(done); });
    Run(1);
    REQUIRE(answers->size() == 1);
    return answers->front();
  }

  Profile OnServer() { return Ask(CGetProfile{}).reply.value().Profile.value(); }
  void AnotherDeviceSends(std::string json, uint64_t version) {
    const CUpdateProfile request{.Profile = Profile{.Json = json, .Version = version},
                                 .OldVersion = OnServer().Version};
    REQUIRE(Ask(request).code == ErrorCode::Success);
  }
  std::string SaveOf(const std::string& name, int lastPlay = 1'000'000) {
    Json save = Json::Parse(storage.ToJson()), common = save["StorageCommon"], plays = common["lastPlays"];
    return save.Set("StorageCommon", common.Set("name", name).Set("lastPlays", plays.Set("there", lastPlay))).Text();
  }
  std::string NameOnServer() { return Json::Parse(OnServer().Json)["StorageCommon"]["name"].AsString(); }
  void Play() { HomeSave().unlockNodeCount += 1; }
  void Upload(const std::string& name) {
    CommonSave().name = name;
    Play();
    sync.UploadProfile();
    Run(0.5f);
  }
};

}  // namespace

TEST_CASE_FIXTURE(LoggedIn, "uploads whose outcome is unknown are never taken for another device's") {
  for (const char* troubles : {"drop,cut", "cut,drop", "cut,cut", "garbage,cut"}) {
    CAPTURE(troubles);
    const std::string both = troubles;
    for (const std::string& trouble : {both.substr(0, both.find(',')), both.substr(both.find(',') + 1)}) {
      online.server.misbehaviour.Tell(trouble + " on CUpdateProfile times 1");
      Upload(both + trouble);
    }
    online.server.misbehaviour.Tell("behave");
    CommonSave().name = both;
    Run(32);
    CHECK_FALSE(sync.InConflict());
    CHECK(NameOnServer() == both);
  }
}

TEST_CASE_FIXTURE(LoggedIn, "nor is the last upload of an older version, which notes no plays") {
  online.server.misbehaviour.Tell("drop on CUpdateProfile times 1");
  Json save = Json::Parse(SaveOf("older")), common = save["StorageCommon"];
  Upload("here");
  AnotherDeviceSends(save.Set("StorageCommon", common.Set("lastPlays", Json()).Set("updatedAt", 1)).Text(),
                     storage.RemoteVersionSYN());
  Run(70);
  CHECK_FALSE(sync.InConflict());
  CHECK(NameOnServer() == "here");
}

TEST_CASE_FIXTURE(LoggedIn, "an upload waits for a slow disk, and no frame does") {
  Run(1);                                             // the last upload of the login ends
  world.clock.Simulate(world.clock.DeviceTime(), 0);  // real time from here on
  REQUIRE(storage.SaveToLocalAndWait());
  const int draft = open(AtomicFile::DraftOf(Device::DataFolder() / "save").c_str(), O_WRONLY | O_CREAT, 0600);
  REQUIRE(flock(draft, LOCK_EX) == 0);  // writers take turns
  Upload("late");
  for (int i = 0; i < 20; ++i) CHECK(NameOnServer() != "late");
  close(draft);
  for (int i = 0; i < 10'000 && storage.RemoteVersionACK() != storage.RemoteVersionSYN(); ++i) OnServer();
  CHECK(NameOnServer() == "late");
}

TEST_CASE_FIXTURE(LoggedIn, "another device's copy is a conflict even with the version that this one has sent") {
  const std::string device = CommonSave().deviceId;
  online.server.misbehaviour.Tell("drop on CUpdateProfile times 1");
  const std::string there = SaveOf("there");
  Upload("here");
  AnotherDeviceSends(there, storage.RemoteVersionSYN());
  Run(70);
  REQUIRE(sync.InConflict());
  CHECK(NameOnServer() == "there");  // nothing goes up meanwhile

  std::string kept;
  SUBCASE("the server's is taken, and the other put aside") {
    sync.ResolveProfileConfict(true);
    CHECK(storage.LocalVersion() == OnServer().Version);
    CHECK(std::filesystem::exists(Device::DataFolder() / "save.replaced"));
    kept = "there";
  }
  SUBCASE("the one here is kept") {
    sync.ResolveProfileConfict(false);
    sync.ResolveProfileConfict(true);  // too late
    kept = "here";
  }
  Run(1);
  CHECK(CommonSave().name == kept);
  CHECK(NameOnServer() == kept);
  CHECK(CommonSave().deviceId == device);
}

TEST_CASE_FIXTURE(LoggedIn, "only who has played on both sides must choose") {
  for (const bool playedHere : {false, true}) {
    for (const bool playedThere : {false, true}) {
      CAPTURE(playedHere);
      CAPTURE(playedThere);
      Upload("both");
      const std::string there = SaveOf("there", playedThere ? int(storage.RemoteVersionACK()) + 1 : 0);
      CommonSave().name = "here";  // a mere look changes the save, too
      if (playedHere) Play();
      AnotherDeviceSends(there, storage.LocalVersion());
      Run(32);
      CHECK(sync.InConflict() == (playedHere && playedThere));
      CHECK(NameOnServer() == (playedThere ? "there" : "here"));
      CHECK(CommonSave().name == (playedThere && !playedHere ? "there" : "here"));
    }
  }
}

TEST_CASE_FIXTURE(LoggedIn, "a broken copy never replaces the save, not even by force") {
  CommonSave().name = "sound";
  for (const char* broken : {"", "{\"StorageCommon\": {", "{}",
                             R"({"StorageCommon": {}, "StorageHome": {}, "StorageHotel": {"maps": 5}})"}) {
    CAPTURE(broken);
    sync.OpenConflict({.Json = broken, .Version = storage.RemoteVersionACK()}, false);
    Run(1);
    CHECK(CommonSave().name == "sound");
  }
  AnotherDeviceSends("{}", 5000);
  Upload("still sound");
  CHECK(NameOnServer() == "still sound");
}

TEST_CASE_FIXTURE(LoggedIn, "another player's copy is a conflict, whatever its version") {
  const std::string hers = SaveOf("Ann");
  Upload("mine");
  const uint64_t version = storage.RemoteVersionACK();
  const std::string token = SocialAccount::With("Ann", "sesame").Token(online.secret);
  online.LogIn({.DeviceId = "hers", .FacebookToken = token});
  REQUIRE(Ask(CCreateProfile{.Profile = Profile{.Json = hers, .Version = version}}).code == ErrorCode::Success);
  account.LoginWithFacebook(token, {});
  Run(1);
  CHECK(sync.InConflict());
}

TEST_CASE_FIXTURE(LoggedIn, "tokens are neither stored in the clear nor logged, and older plain ones are still read") {
  const StoredLogin stored = StoredLogin::Read();
  REQUIRE(stored.token == online.api.session.token);
  Upload("a secret name");
  for (const std::string& secret : {stored.token, stored.refreshToken, online.secret, std::string("a secret name")})
    CHECK_FALSE(log.Has(secret));
  CHECK(Preferences::Shared().GetText("token") != stored.token);
  CHECK(Preferences::Shared().GetText("refreshToken") != stored.refreshToken);

  Preferences::Shared().SetText("token", stored.token);
  CHECK(StoredLogin::Read().token == stored.token);
}

TEST_CASE_FIXTURE(LoggedIn, "a session that the server has ended is forgotten, and a login follows in half a minute") {
  online.ahead = 25 * 3600 * 1000;
  online.server.misbehaviour.Tell("error 17 on CLogin times 1");
  online.api.HeartBeat();
  Run(25);
  CHECK(StoredLogin::Read().refreshToken == "");
  CHECK_FALSE(account.HasLogin());
  Run(6);
  CHECK(account.HasLogin());
}

TEST_CASE_FIXTURE(NoEarlierPlayer, "another server's tokens last until they are refused, and it may number saves") {
  EmptyWorld game;
  httplib::Server http;
  http.set_keep_alive_max_count(1);
  uint64_t given = 0;
  int strays = 0;  // uploads that name another version than the last given
  http.Post(".*", [&](const httplib::Request& request, httplib::Response& response) {
    const SLogin login{.PlayerId = 1, .Token = "t", .RefreshToken = "r"};
    response.set_header("x-errno", "0");
    if (request.path == "/api/account/login") response.body = Body::Seal(ToWire(login), "key", false).bytes;
    if (request.get_header_value("x-method") != "PUT" || request.path != "/api/profile") return;
    CUpdateProfile upload;
    const bool read = FromWire(upload, Body{request.body, request.has_header("x-gzip")}.Open("key").value());
    strays += !read || upload.OldVersion != given;
    const SUpdateProfile stored{.Profile = Profile{.Version = given += 1'000'000}};
    response.body = Body::Seal(ToWire(stored), "key", false).bytes;
  });
  const int port = http.bind_to_any_port("127.0.0.1");
  std::jthread serving([&] { http.listen_after_bind(); });
  APIManager::Instance().Connect("http://127.0.0.1:" + std::to_string(port), "key");
  StorageManager::Instance().Init();
  AccountManager::Instance().Init();
  AccountManager::Instance().Login({});
  game.Run(5);
  CHECK(AccountManager::Instance().HasLogin());
  game.Run(60);
  CommonSave().name = "changed";
  game.Run(60);
  http.stop();
  CHECK(given > 1'000'000);
  CHECK(strays == 0);
}

TEST_CASE_FIXTURE(LoggedIn, "what the server keeps refusing is tried ever more rarely") {
  const auto tries = [&](const std::string& trouble, std::string_view words) {
    log.text.clear();
    online.server.misbehaviour.Tell(trouble);
    for (int i = 0; i < 160; ++i) {
      CommonSave().name = trouble + std::to_string(i);
      Run(1);
    }
    online.server.misbehaviour.Tell("behave");
    int count = 0;
    for (size_t at = 0; (at = log.text.find(words, at)) != log.text.npos; ++at) ++count;
    return count;
  };
  for (const auto& [trouble, words] : {std::pair("error 16 on CHeartBeat", "relogin result"),
                                       std::pair("error 50 on CUpdateProfile", "start upload profile")}) {
    const int count = tries(trouble, words);
    CHECK(count > 1);
    CHECK(count < 12);
  }
}

TEST_CASE_FIXTURE(NoEarlierPlayer, "who has left the Club's dialog can sign in later, and mistype the password") {
  Program game({.headless = true, .now = EmptyWorld::Start});
  Online online;
  AccountManager& account = AccountManager::Instance();
  const auto answer = [&](const char* password) {
    game.Run(1);
    const auto dialog = UIManager::Instance().Find("Social/SignIn");
    REQUIRE(dialog);
    dialog->Find<InputField>("Root/Name")->SetText("Ann");
    dialog->Find<InputField>("Root/Password")->SetText(password);
    game.Tap(dialog->Find(*password ? "Root/SignInButton" : "Root/BGGroup/CloseButton"));
    game.Run(1);
  };
  online.LogIn({.DeviceId = "another", .FacebookToken = SocialAccount::With("Ann", "sesame").Token(online.secret)});
  online.api.session.status = LoginStatus::LOGOUT;
  CommonSave().facebookId = SocialAccount{"Ann"}.Id();  // bound, and a new start
  account.Login({});
  answer("");
  for (const char* password : {"a guess", "sesame"}) {
    CHECK(account.NeedsSignIn());
    account.BindFacebook({});
    answer(password);
  }
  CHECK(account.HasLogin());
  CHECK_FALSE(account.NeedsSignIn());
}

TEST_CASE_FIXTURE(LoggedIn, "active days are counted once each, and a gap ends their run") {
  const StorageActiveData& active = CommonSave().activeData;
  for (const auto& [days, total, run] : {std::array{0u, 1u, 1u}, {0, 1, 1}, {1, 2, 2}, {2, 3, 1}}) {
    world.clock.SetDeviceTime(world.clock.DeviceTime() + days * 86'400'000ll);
    Run(21);
    CHECK(*active.totalActiveDays == total);
    CHECK(*active.continuousActiveDays == run);
  }
}

TEST_CASE_FIXTURE(LoggedIn, "the server learns who plays, and who has paid is a payer whatever was predicted") {
  using enum PlayerPurchaseType;
  auto& properties = PlayerPropertiesManager::Instance();
  CommonSave().adsPredictUserGroup = int(LOW_POSSIBILITY_TO_PAY);
  CommonSave().revenueCount = 3;
  CHECK(Done([&](auto onDone) { properties.Init(onDone); }));
  CHECK(properties.PurchaseType() == LOW_POSSIBILITY_TO_PAY);
  CommonSave().revenueUSDCents = 99;
  Run(121);
  CHECK(properties.PurchaseType() == PAID);
  CHECK(properties.PlayerProperties().IapCount == 3);

  CHECK(properties.TypeOfCampaign("Summer Sale US", R"({"winter": 2, "summer": 0, "summersale": "4", "us": 3})") ==
        NO_POSSIBILITY_TO_PAY);
}

TEST_CASE_FIXTURE(NoEarlierPlayer, "who asks for friends is always answered") {
  Program game;
  FacebookManager& social = FacebookManager::Instance();
  const auto friends = [&](const std::function<void()>& meanwhile = [] {}) {
    std::string names = "no answer";
    social.GetFBFriendInGame([&](const FacebookManager::Friends& all) {
      names.clear();
      for (const auto& one : all) names += one.Name;
    });
    meanwhile();
    game.Run(1);
    return names;
  };
  const auto signIn = [&] {
    game.Run(1);
    const auto dialog = UIManager::Instance().Find("Social/SignIn");
    dialog->Find<InputField>("Root/Name")->SetText(" Ann ");
    dialog->Find<InputField>("Root/Password")->SetText("sesame");
    game.Tap(dialog->Find("Root/SignInButton"));
    game.Run(1);
  };
  std::ofstream(Device::DataFolder() / "social-friends") << "Ann\nBen\n";
  CHECK(friends() == "");

  CommonSave().facebookId = "1";  // bound, but not signed in on this device
  CHECK(friends() == "");
  CHECK(UIManager::Instance().IsWindowOpen("VexloUI/Common/Notice"));
  UIManager::Instance().ClearAllWindows();

  social.login.Login({});
  signIn();
  CHECK(friends() == "Ben");
  LocalSocialNetwork::Instance().dataAccessExpired = true;
  CHECK(friends([] { UIManager::Instance().ClearAllWindows(); }) == "");
  CHECK(friends(signIn) == "Ben");

  FacebookManager::CheckGraphAPIError("400", "no JSON");
  CHECK_FALSE(UIManager::Instance().IsWindowOpen("VexloUI/Common/Notice"));
  FacebookManager::CheckGraphAPIError("400",
                                      R"({"error": {"type": "OAuthException", "code": 190, "error_subcode": 460}})");
  game.Run(1);
  game.Tap(UIManager::Instance().Find("VexloUI/Common/Notice")->Find("Root/MiddleGroup/ButtonGroup/YesButton"));
  CHECK(Preferences::Shared().GetInt(AccountManager::ReauthKey) == 1);
}
