#include "game/sdk/assets/VersionManager.h"

#include <doctest/doctest.h>
#include <httplib.h>

#include "engine/core/Log.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/app/NetworkSubSystem.h"
#include "game/app/StartGame.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/StorageManager.h"

using namespace larkmoor;

namespace {

using Needed = std::map<std::string, std::string>;

// Two groups: one is only updated as a whole.
VersionInfo List(const std::map<std::string, std::string>& hashes) {
  VersionInfo list{.Version = "v1_0_0"};
  for (const auto& [name, hash] : hashes) {
    VersionItemInfo& group = list.ResGroups[name.starts_with("room") ? "HomeRes" : "CommonRes"];
    group.UpdateWholeGroup = !name.starts_with("room");
    group.AssetBundles[name] = {name, hash, "md5 of " + hash};
  }
  return list;
}

struct ResourceServer {
  httplib::Server server;
  std::string list;
  int asked = 0;
  std::thread thread;

  ResourceServer() {
    server.Get("/android/" + VersionManager::RemoteVersionFileName(),
               [this](const httplib::Request&, httplib::Response& reply) {
                 ++asked;
                 reply.status = list.empty() ? 500 : 200;
                 reply.set_content(list, "text/plain");
               });
    server.set_keep_alive_max_count(1);  // else it waits for more at its end
    const int port = server.bind_to_any_port("127.0.0.1");
    ConfigurationController::Instance().ResServerURL = "http://127.0.0.1:" + std::to_string(port) + "/";
    thread = std::thread([this] { server.listen_after_bind(); });
  }
  ~ResourceServer() {
    server.stop();
    thread.join();
    ConfigurationController::Instance().ResServerURL.clear();
  }
};

void Save(const std::filesystem::path& file, const std::string& text) { REQUIRE_FALSE(AtomicFile::Write(file, text)); }

std::optional<bool> Load() {
  std::optional<bool> answer;
  VersionManager::Instance().LoadVersionFile([&](bool fetched) { answer = fetched; });
  HttpClient::Shared().WaitUntilIdle(10);
  World::Current().RunFrame();
  return answer;
}

}  // namespace

TEST_CASE("only what is missing, or newer on the server, has to be downloaded") {
  const auto before = Log::SetSink([](LogLevel, std::string_view) {});
  const auto folder = FilePathTools::DownloadFolder();
  Save(folder / "Version.txt",
       ToJson(List({{"a.ab", "1"}, {"b.ab", "1"}, {"c.ab", "1"}, {"room1.ab", "1"}, {"room2.ab", "1"}})));
  for (const char* bundle : {"a.ab", "b.ab", "room1.ab", "room2.ab"}) Save(folder / bundle, "x");
  ResourceServer server;
  World world;
  StorageManager::Instance().Init();
  VersionManager& versions = VersionManager::Instance();

  // The server fails: what is here counts as the newest, and it is asked again.
  CHECK(Load() == false);
  CHECK(versions.GetUpdateFilesDict("HomeRes", "room2.ab").empty());

  server.list =
      ToJson(List({{"a.ab", "1"}, {"b.ab", "2"}, {"c.ab", "1"}, {"d.ab", "1"}, {"room1.ab", "1"}, {"room2.ab", "2"}}));
  CHECK(Load() == true);
  CHECK(versions.GetUpdateFilesDict("CommonRes") ==
        Needed{{"b.ab", "md5 of 2"}, {"c.ab", "md5 of 1"}, {"d.ab", "md5 of 1"}});
  CHECK(versions.GetUpdateFilesDict("HomeRes", "room1.ab").empty());
  CHECK(versions.GetUpdateFilesDict("HomeRes", "room2.ab") == Needed{{"room2.ab", "md5 of 2"}});
  CHECK(versions.GetUpdateFilesDict("HomeRes", "room9.ab").empty());
  CHECK(versions.GetResDesplayVersion() == "v1.0.0");

  CHECK(Load() == true);
  CHECK(server.asked == 2);  // once a day is enough

  versions.RefreshRemoteToLocal({"room2.ab"});
  CHECK(versions.GetUpdateFilesDict("HomeRes", "room2.ab").empty());
  VersionInfo saved;
  REQUIRE(FromJson(saved, AtomicFile::Read(folder / "Version.txt").value()));
  CHECK(saved.Find("HomeRes", "room2.ab")->HashString == "2");
  CHECK(saved.Find("CommonRes", "b.ab")->HashString == "1");
  Log::SetSink(before);
}

TEST_CASE("a bundle that several games share comes from its own library") {
  ResourceServer server;
  World world;
  StorageManager::Instance().Init();
  VersionInfo list = List({{"room1.ab", "1"}, {"room2.ab", "1"}, {"room3.ab", "1"}});
  auto& rooms = list.ResGroups["HomeRes"].AssetBundles;
  for (const char* name : {"room2.ab", "room3.ab"}) {
    rooms[name].FromOutside = true;
    rooms[name].AssetBundleNameOutside = name == std::string("room2.ab") ? "shared" : "unknown";
    rooms[name].AssetBundlePathOutside = "common/suite.ab";
  }
  list.ResPublicLibraryCommits = {{"shared", "https://example.org/rooms", "c1"}};
  server.list = ToJson(list);
  REQUIRE(Load() == true);
  const auto url = [](const char* name) { return VersionManager::Instance().GetRemoteAssetBundleUrl(name); };
  CHECK(url("room1.ab") == ConfigurationController::Instance().ResServerURL + "android/v1_0_0/room1.ab");
  CHECK(url("room2.ab") == "https://example.org/rooms/android/c1/v10000_0_1/common/suite.ab");
  CHECK(url("room3.ab") == "");
}

TEST_CASE("a device fetches the atlases of its own size") {
  const auto before = Log::SetSink([](LogLevel, std::string_view) {});
  ResourceServer server;
  World world;
  StorageManager::Instance().Init();
  server.list = ToJson(List({{"atlas-hd.ab", "1"}, {"atlas-sd.ab", "2"}, {"room2-hd.ab", "1"}, {"room2-sd.ab", "2"}}));
  CHECK(Load() == true);
  for (const bool small : {false, true, false}) {
    ResourcesManager::UseSDAtlas(small);
    const std::string ending = small ? "-sd.ab" : "-hd.ab", md5 = small ? "md5 of 2" : "md5 of 1";
    CHECK(VersionManager::Instance().GetUpdateFilesDict("CommonRes") == Needed{{"atlas" + ending, md5}});
    CHECK(VersionManager::Instance().GetUpdateFilesDict("HomeRes", "room2.ab") == Needed{{"room2" + ending, md5}});
  }
  Log::SetSink(before);
}

TEST_CASE("a game that starts without a network asks the server as soon as there is one") {
  const auto before = Log::SetSink([](LogLevel, std::string_view) {});
  ResourceServer server;
  server.list = ToJson(List({{"a.ab", "1"}}));
  Device::PretendNetwork(Reachability::None);
  {
    World world;
    world.clock.Simulate(0, 1);
    StartGame();
    APIManager::Instance().Connect("https://nowhere.invalid", "s");
    const auto wait = [&](int seconds) {
      for (int i = 0; i < seconds; ++i) world.RunFrame();
      HttpClient::Shared().WaitUntilIdle(10);
      world.RunFrame();
    };
    wait(30);
    CHECK(Load() == true);  // what is here will do
    CHECK_FALSE(NetworkSubSystem::Instance().UseNetwork());
    CHECK(server.asked == 0);

    Device::PretendNetwork(Reachability::Mobile);
    wait(5);
    CHECK(NetworkSubSystem::Instance().UseNetwork());
    CHECK_FALSE(VersionManager::Instance().OfflineMode);
    CHECK(server.asked == 1);
    CHECK(VersionManager::Instance().IsVersionInfoValid());
  }
  Device::PretendNetwork({});
  Log::SetSink(before);
}
