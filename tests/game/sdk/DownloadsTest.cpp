#include <httplib.h>

#include "engine/assets/ContentFiles.h"
#include "engine/assets/GameContent.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/flow/DownloadUtils.h"
#include "game/hotel/map/HotelRestaurantModel.h"
#include "game/sdk/assets/AppVersionCheck.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/InstallPatch.h"
#include "game/sdk/assets/ResLibrary.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/core/AsyncTaskManager.h"
#include "game/sdk/core/Ciphers.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/core/FileMemoryCacheManager.h"
#include "game/sdk/downloads/DownloadManager.h"
#include "game/sdk/downloads/PlainDownloads.h"
#include "game/sdk/storage/StorageLegacy.h"
#include "game/sdk/storage/StorageManager.h"
#include "tests/game/Online.h"

using namespace larkmoor;
namespace fs = std::filesystem;

namespace {

void Save(const fs::path& file, const std::string& bytes) { REQUIRE_FALSE(AtomicFile::Write(file, bytes)); }

struct Resources : EmptyWorld {
  LogBook log;
  const fs::path root = Device::DataFolder() / RandomId(), served = root / "files/android";
  const fs::path folder = FilePathTools::DownloadFolder();
  const std::string bytes = RandomBytes(700'000), md5 = Digest::Md5(bytes);
  server::GameServer server{{.data = root, .secret = "s", .resources = root / "files"}};
  std::vector<DownloadResult> ends;
  const DownloadInfo::OnComplete note = [this](const DownloadInfo& info) { ends.push_back(info.result); };

  Resources() {
    OpenGameContent();
    StorageManager::Instance().Init();
    ConfigurationController::Instance().ResServerURL = server.Address() + "/";
    Save(served / "d/a.bin", bytes);
  }
  ~Resources() {
    ConfigurationController::Instance().ResServerURL.clear();
    fs::remove_all(folder);
  }
  Download Fetch(const std::string& name = "a.bin") {
    return DownloadManager::Instance().DownloadInSeconds("d", name, md5, note, {});
  }
};

}  // namespace

TEST_CASE("a file gets its name only when it is whole and right") {
  using enum DownloadResult;
  const struct {
    std::string trouble;
    size_t partial;  // bytes from an earlier run
    bool partialIsWrong;
    DownloadResult result;
  } cases[] = {{"behave", 300, false, Success},          {"behave", 300, true, Success},
               {"behave", 700'000, false, Success},      {"status 500 times 3", 0, false, Success},
               {"status 500 times 4", 0, false, Failed}, {"garbage", 0, false, Md5Error},
               {"drop", 0, false, ServerUnreachable},    {"hang", 0, false, ServerUnreachable},
               {"delay 15000", 0, false, Success}};
  for (const auto& [trouble, partial, partialIsWrong, result] : cases) {
    INFO(std::string(trouble));
    Resources here;
    Save(here.folder / "a.bin", "old");
    Save(here.folder / "a.bin.temp", partialIsWrong ? std::string(partial, 'x') : here.bytes.substr(0, partial));
    here.server.misbehaviour.Tell(trouble);
    here.Fetch();
    here.Run(90);
    CHECK(here.ends == std::vector{result});
    CHECK(AtomicFile::Read(here.folder / "a.bin") == (result == Success ? here.bytes : "old"));
    if (partial) CHECK(here.log.Has("from byte " + std::to_string(partial)));
  }
}

TEST_CASE_FIXTURE(Resources, "every record ends once: twins, aborted ones, and those of events") {
  using enum DownloadResult;
  DownloadManager& downloads = DownloadManager::Instance();
  downloads.SetMaxDownloadsCount(1);
  Fetch(), Fetch(), Fetch("waits.bin");
  Run(0.04f);
  downloads.AbortAllDownloadTask();
  Fetch(), Fetch();
  Save(served / ("activities/a_b_t_" + md5 + ".ab"), bytes);
  downloads.DownloadInSeconds("ev1", "a_b_t_" + md5 + ".ab", ActivityResType::Activity, note);
  Run(2);
  CHECK(ends == std::vector{ForceAbort, ForceAbort, ForceAbort, Success, Success, Success});
  CHECK(AtomicFile::Read(folder / "a/b.ab") == bytes);
}

TEST_CASE_FIXTURE(Resources, "the files that a screen needs come into use together") {
  struct : DownloadingListener {
    std::string ends;
    void OnDownloadResFailed() override { ends += "failed "; }
    void OnDownloadFinished() override { ends += "finished "; }
    void OnDownloading(float) override {}
  } listener;
  const auto fetch = [&] {
    VersionManager::Instance().Start(DownloadUtils::Download(listener, [&] {
      return FileInfos{{.key = "a.ab", .md5 = md5}, {.key = "b.ab", .md5 = md5}};
    }));
    Run(30);
    return AtomicFile::Read(folder / "a.ab");
  };
  VersionInfo list{.Version = "v1"};
  list.ResGroups["CommonRes"].AssetBundles["a.ab"] = {"a.ab"};
  Save(served / VersionManager::RemoteVersionFileName(), ToJson(list));
  VersionManager::Instance().LoadVersionFile();
  Run(1);
  Save(served / "v1/a.ab", bytes);
  Save(folder / "a.ab", "old");
  CHECK(fetch() == "old");
  Save(served / "v1/b.ab", bytes);
  CHECK(fetch() == bytes);
  CHECK(listener.ends == "failed finished ");
}

TEST_CASE_FIXTURE(Resources, "no name leads out of the download folder, and no request out of the server's") {
  Save(served / "a.bin", bytes);
  for (const char* name : {"../a.bin", "..\\a.bin", "/tmp/a.bin", "%2e%2e/a.bin"}) Fetch(name);
  Run(1);
  CHECK(ends == std::vector(4, DownloadResult::Failed));
  CHECK_FALSE(fs::exists(folder.parent_path() / "a.bin"));

  for (const std::string name : {"../../save.ab", "/etc/x.ab", "Version.txt", "fine.ab"}) {
    VersionInfo list{.Version = "v1"};
    list.ResGroups["CommonRes"].AssetBundles[name] = {name};
    Save(served / VersionManager::RemoteVersionFileName(), ToJson(list));
    std::optional<bool> taken;
    VersionManager::Instance().LoadVersionFile([&](bool fetched) { taken = fetched; });
    Run(1);
    CHECK(taken == (name == "fine.ab"));
  }

  Save(root / "secret", "x");
  fs::create_symlink(root / "secret", served / "link");
  httplib::Client client(server.Address());
  client.set_url_encode(false);
  CHECK(client.Get("/android/a.bin")->status == 200);
  for (const char* path : {"/android/../../secret", "/android/%2e%2e/%2e%2e/secret", "/android/link", "/android/d",
                           "/android/..%0Aa line of its own"})
    CHECK(client.Get(path)->status == 404);
  CHECK_FALSE(log.Has("\na line of its own"));
}

TEST_CASE_FIXTURE(Resources, "downloads that are damaged, or older than the game, go") {
  const auto list = [](const std::string& id, const std::map<std::string, std::string>& contents) {
    VersionInfo made{.UniqueID = id};
    for (const auto& [name, content] : contents)
      made.ResGroups["G"].AssetBundles[name] = {name, content, Digest::Md5(content)};
    return made;
  };
  const VersionInfo before = list("1", {{"a.ab", "2"}, {"b.ab", "2"}, {"c.ab", "2"}, {"gone.ab", "2"}});
  for (const char* name : {"a.ab", "b.ab", "gone.ab", "event.ab"}) Save(folder / name, "2");
  Save(folder / "c.ab", "damaged");

  const VersionInfo same = PatchDownloads(folder, before, list("1", {{"a.ab", "1"}, {"b.ab", "1"}, {"c.ab", "1"}}));
  CHECK(same.Find("G", "a.ab")->HashString == "2");
  CHECK(same.Find("G", "c.ab")->HashString == "1");  // the shipped one serves until it is fetched again
  CHECK_FALSE(exists(folder / "c.ab"));

  PatchDownloads(folder, same, list("2", {{"a.ab", "2"}, {"b.ab", "3"}}));
  for (const std::string name : {"a.ab", "b.ab", "gone.ab", "event.ab"})
    CHECK(exists(folder / name) == (name == "a.ab" || name == "event.ab"));
}

TEST_CASE("the oldest game that may play") {
  using enum AppUpdateResult;
  const std::pair<const char*, AppUpdateResult> cases[] = {
      {R"({"google": 121, "force": {"google": true}})", Force},
      {R"({"google": "121", "force": "{\"google\": \"true\"}"})", Force},
      {R"({"google": 120, "force": {"google": true}})", Newest},
      {R"({"google": 121})", Suggested},
      {"nonsense", Newest}};
  for (const auto& test : cases) CHECK_MESSAGE(AppVersionCheck::Judge(test.first, 120) == test.second, test.first);
}

TEST_CASE_FIXTURE(Resources, "files by their address are kept, but failures are not") {
  NetworkFileIOManager& files = NetworkFileIOManager::Instance();
  const std::string url = FilePathTools::GetUrl("p.png");
  const std::string picture = ContentFiles::Shared().Read("atlas/sd/ui.png").value();
  const std::string half = FilePathTools::GetUrl("half.png");
  Save(served / "p.png", picture);
  Save(served / "half.png", picture.substr(0, 1000));  // it is just being copied there
  files.GetFileBytesWithUrl(half, {});
  Run(1);
  std::string heard;
  const auto hear = [&](bool, NetworkFileIOManager::Bytes, int status) { heard += std::to_string(status) + " "; };
  server.misbehaviour.Tell("status 503 times 1");
  for (int round = 0; round < 3; ++round, Run(1))
    files.GetFileBytesWithUrl(url, hear), files.GetFileBytesWithUrl(url, hear);
  CHECK(heard == "503 503 200 200 0 0 ");

  int pictures = 0;
  for (int round = 0; round < 2; ++round, Run(1), server.misbehaviour.Tell("drop"))
    OnlineImgManager::Instance().LoadImage(url, [&](SpritePtr picture) { pictures += bool(picture); });
  CHECK(pictures == 2);

  // At the next start they are still here, for a week.
  const auto isKept = [&](const std::string& url) {
    FileMemoryCacheManager::Instance().ClearMemoryCache();
    return files.GetFileBytesWithUrl(url, {}) != nullptr;
  };
  const auto isSoonKept = [&](const std::string& url) {
    for (int i = 0; i < 5000 && !isKept(url); ++i, Run(0.1f)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return isKept(url);
  };
  CHECK(isSoonKept(url));
  const auto folder = Device::DataFolder() / "DownLoad" / "kept", file = folder / files.Url2Key(url);
  CHECK_FALSE(exists(folder / files.Url2Key(half)));
  last_write_time(file, std::filesystem::file_time_type::clock::now() - std::chrono::days(8));
  files.InitImmediately();
  CHECK_FALSE(isKept(url));

  // Another server's picture of that name is another one.
  server.misbehaviour.Tell("behave");
  APIManager::Instance().session.host = server.Address();
  CHECK(isSoonKept("/pictures/welcome.jpg"));
  APIManager::Instance().session.host = "http://127.0.0.1:1";
  CHECK_FALSE(isKept("/pictures/welcome.jpg"));
}

TEST_CASE_FIXTURE(Resources, "of the files that are called off, those on their way arrive") {
  CustomDownloadSubsystem& plain = CustomDownloadSubsystem::Instance();
  int arrived = 0, aborted = 0;
  server.misbehaviour.Tell("delay 500");
  for (int i = 0; i < 6; ++i) {
    plain.Download(FilePathTools::GetUrl("d/a.bin"),
                   [&](const HttpReply& reply) { ++(reply.end == HttpEnd::Aborted ? aborted : arrived); });
  }
  Run(0.1f);
  plain.CancelAllDownloading();
  Run(1);
  CHECK(arrived == plain.MaxDownloadCount);
  CHECK(aborted == 2);
}

TEST_CASE("ciphers give back what they were given") {
  CHECK(AESUtils::AESEncrypt("hello") != AESUtils::AESEncrypt("hello"));
  CHECK(AESUtils::AESDecryptBytes(*AESUtils::AESEncrypt("hello")) == "hello" + std::string(11, 11));
  CHECK(AESUtils::AESDecrypt(*AESUtils::AESEncrypt("")) == "");
  CHECK_FALSE(AESUtils::AESDecrypt("short"));
  CHECK(EncryptDecrypt::Decrypt(*EncryptDecrypt::Encrypt("hello")) == "hello");
  CHECK_FALSE(EncryptDecrypt::Encrypt(""));
}

TEST_CASE_FIXTURE(EmptyWorld, "background tasks finish in their order, also one that fails") {
  static std::string ends;
  struct Task : AsyncTask {
    explicit Task(char name) : name(name) {}
    void Execute() override {
      if (name == 'b') throw std::runtime_error("b");
    }
    void OnFinish() override { ends += exception ? '!' : name; }
    char name;
  };
  for (const char name : {'a', 'b', 'c'}) AsyncTaskManager::Instance().AddTask(std::make_unique<Task>(name));
  for (int i = 0; i < 5000 && ends.size() < 3; ++i, world.RunFrame())
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  CHECK(ends == "a!c");
}

TEST_CASE_FIXTURE(Resources, "the save's earlier layout can be read") {
  Legacy::StorageMain old;
  REQUIRE(FromJson(old, R"({"removeAd": true, "commonData": {"items": {"key": 2}}})"));
  CHECK(bool(old.removeAd));
  CHECK(old.commonData.items.Has("key"));
}

TEST_CASE_FIXTURE(EmptyWorld, "a map or room without a row fails to arrive, and a hotel's listener counts once") {
  OpenGameContent();
  struct Listener final : DownloadingListener {
    void OnDownloadResFailed() override { heard += "failed "; }
    void OnDownloadFinished() override { heard += "finished "; }
    void OnDownloading(float) override {}
    std::string heard;
  } listener;
  world.Start(DownloadUtils::DownloadRes(listener, 77));
  world.Start(DownloadUtils::DownloadRoomRes(listener, 77));
  world.Start(DownloadUtils::DownloadRoomRes(listener, 3));
  CHECK(listener.heard == "failed failed finished ");

  const HotelWorldMapConfig row;
  HotelRestaurantModel hotel(row);
  hotel.AddDownloadingListener(listener), hotel.AddDownloadingListener(listener);
  CHECK(hotel.DownloadingListeners().size() == 1);
  hotel.RemoveDownloadingListener(listener);
  CHECK(hotel.DownloadingListeners().empty());
}

TEST_CASE("a library knows its bundles in any case") {
  ResLibrary rooms = ResLibrary::Rooms("https://example.org");
  rooms.AddRoomItem(false, "Rooms/R1", "Room");
  rooms.RefreshMd5({{"0/rooms/r1/room.ab", "other", 1}, {"0/rooms/r1/room.ab", "own", 0}});
  const BaseResFakeInfo* room = rooms.GetRoomResInfoByABPath("rooms/r1/room.ab");
  REQUIRE(room);
  CHECK(room->Md5 == "own");
  CHECK(room->DependenciesBundleNames.back() == "rooms/r1/item.ab");
  CHECK(rooms.GetDownLoadUrl(*room) == "https://example.org/HomeRoomRes/android/0/rooms/r1/room.ab");
}

TEST_CASE_FIXTURE(Resources,
                  "a list that was fetched lately is only looked at, and fetched for good once it has changed") {
  VersionManager& versions = VersionManager::Instance();
  const auto seen = [&](const std::string& onServer) {
    Save(served / VersionManager::RemoteVersionFileName(), ToJson(VersionInfo{"v1", {{"G", {}}}, onServer}));
    versions.EndProtect();  // the list at hand counts as old
    world.clock.SetDeviceTime(world.clock.DeviceTime() + 601'000);
    versions.TryLoadVersionFile({});
    Run(1);
    return versions.GetRemoteVersion().UniqueID;
  };
  Preferences::Shared().Delete("RequestRemoteVersionTime");
  CHECK(seen("1") == "1");
  CHECK(seen("2") == "1");
  CHECK(seen("2") == "2");
}
