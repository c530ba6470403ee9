#include <doctest/doctest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "engine/core/Log.h"
#include "engine/net/Base64.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/TextRows.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/storage/RijndaelManager.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "tests/game/sdk/FullDisk.h"

using namespace larkmoor;

namespace {

const std::filesystem::path& Folder() { return Device::DataFolder(); }
std::filesystem::path SavePath() { return Folder() / "save"; }

// The game as far as its save goes. It ends as it does when its window is closed.
struct Running {
  World world;
  StorageManager& storage = StorageManager::Instance();
  StorageCommon& common;
  Running() : common((storage.Init(), storage.GetStorage<StorageCommon>())) {}
};

std::string SaveWith(const char* email) {  // as it is on the disk then
  {
    Running game;
    game.common.email = email;
  }
  return *AtomicFile::Read(SavePath());
}

struct HeardLog {
  std::vector<std::string> lines;
  std::mutex guard;
  Log::Sink before = Log::SetSink([this](LogLevel level, std::string_view line) {
    std::lock_guard lock(guard);
    if (level != LogLevel::Info) lines.emplace_back(line);
  });
  ~HeardLog() { Log::SetSink(before); }
};

}  // namespace

TEST_CASE("what was saved is there again, and saving it again gives the same text") {
  std::string json;
  {
    Running game;
    game.common.email = "a\"b";
    game.common.configHub.GetOrAdd("ads").duration = -5;
    game.common.extensions.Set("\xC3\xA9", "\n");
    game.storage.SetRemoteVersionACK(7);
    game.storage.SetRemoteVersionSYN(UINT64_MAX);
    game.storage.SaveToLocalAndWait();
    json = game.storage.ToJson();
  }
  Running game;
  CHECK(game.storage.ToJson() == json);
  CHECK(game.storage.LocalVersion() == 4);
  CHECK(game.storage.RemoteVersionACK() == 7);
  CHECK(game.storage.RemoteVersionSYN() == UINT64_MAX);
  CHECK(AtomicFile::Read(SavePath())->find("StorageCommon") == std::string::npos);
}

TEST_CASE("saves of other versions load") {
  Running game;
  game.common.email = "kept";
  CHECK(game.storage.FromJson(R"({"StorageFuture":{},"StorageCommon":{"future":[1],"revenueCount":3,"email":null}})"));
  CHECK(game.common.email == "kept");
  CHECK(game.common.revenueCount == 3);
}

TEST_CASE("a time that was counted below 0 costs nobody the save") {
  const auto save = StorageManager::TreeOf(R"({"StorageCommon": {}, "StorageHome": {}, "StorageHotel": {"mergeBoards":
      {"0": {"items": [{"id": 5,"rvDoubleRechargeTime":18446744073709552000}]}}}})");
  REQUIRE(save);
  CHECK(save->StorageHotel.mergeBoards.Find(0)->items[0].rvDoubleRechargeTime == 152000);
}

TEST_CASE("the save knows its device, and the game hears when it was updated") {
  Running game;
  struct Updates : Component {
    std::string heard;
    void OnChange(const NativeVersionChanged& event) { heard += event.OldVersion + ">" + event.NewVersion; }
  };
  auto updates = SceneObject::Create("updates")->Add<Updates>();
  EventManager::Subscribe(updates.Get(), &Updates::OnChange);
  game.common.deviceId = "";
  CHECK(DeviceHelper::GetDeviceId() == Device::Id());
  game.common.deviceId = "the old one";
  CHECK(DeviceHelper::GetDeviceId() == "the old one");

  const std::string now = std::to_string(Device::VersionCode());
  for (const std::string before : {"", "9"}) {
    game.common.naviveVersion = before;
    game.storage.UpdateStorageCommon();
    game.storage.UpdateStorageCommon();
    CHECK(game.common.naviveVersion == now);
  }
  CHECK(updates->heard == "9>" + now);
}

TEST_CASE("a damaged save without an earlier one is kept aside, and the server's copy will win") {
  const std::string other = SaveWith("other"), good = SaveWith("good");
  const std::string mixed = other.substr(0, other.find('\n')) + good.substr(good.find('\n'));
  std::string changed = good;
  changed[good.find('\n') / 2] ^= 1;
  int number = 0;
  for (const std::string& text :
       {std::string(), good.substr(0, good.size() / 2), changed, mixed, std::string(900, '\0')}) {
    CAPTURE(number);
    REQUIRE_FALSE(AtomicFile::Write(SavePath(), text));
    std::filesystem::remove(AtomicFile::PreviousOf(SavePath()));
    HeardLog log;
    Running game;
    CHECK(log.lines.size() == 1);
    CHECK(game.storage.DamageFound() == SaveDamage::Lost);
    CHECK(game.common.email == "");
    CHECK(game.storage.LocalVersion() + game.storage.RemoteVersionACK() + game.storage.RemoteVersionSYN() == 0);
    game.common.email = "new";
    CHECK(game.storage.SaveToLocalAndWait());
    CHECK(AtomicFile::Read(SavePath().string() + ".damaged-" + std::to_string(++number)) == text);
  }
}

TEST_CASE("a save that is damaged or gone gives way to the one before it") {
  SaveWith("before");
  SaveWith("latest");
  const std::string before = *AtomicFile::Read(AtomicFile::PreviousOf(SavePath()));
  for (const bool cut : {true, false}) {
    cut ? std::filesystem::resize_file(SavePath(), 100) : void(std::filesystem::remove(SavePath()));
    REQUIRE_FALSE(AtomicFile::Write(AtomicFile::PreviousOf(SavePath()), before));
    HeardLog log;
    for (SaveDamage damage : {SaveDamage::Mended, SaveDamage::None}) {
      Running game;
      CHECK(game.common.email == "before");
      CHECK(game.storage.DamageFound() == damage);
    }
    CHECK(log.lines.size() == 1);
  }
}

TEST_CASE("a save with a value that can't be read doesn't take the place of the server's") {
  std::vector<TextRow> rows;
  for (const auto& [key, value] :
       std::map<std::string, std::string>{{"StorageData", R"({"StorageCommon":{"email":"kept","revenueCount":1.5}})"},
                                          {"StorageVersion", "9"},
                                          {"RemoteStorageVersion", "8"},
                                          {"RemoteVersionLocal", "8"}})
    rows.push_back({key, "text", Base64::Encode(RijndaelManager::Instance().EncryptStringToBytes(value))});
  REQUIRE_FALSE(AtomicFile::Write(SavePath(), JoinRows(rows)));
  HeardLog log;
  Running game;
  CHECK(game.common.email == "kept");
  CHECK(game.storage.DamageFound() == SaveDamage::Partly);
  CHECK(game.storage.RemoteVersionACK() + game.storage.RemoteVersionSYN() == 0);
}

TEST_CASE("a save that was written but not yet in its place counts, if it is whole") {
  const std::string newer = SaveWith("newer"), older = SaveWith("older");
  const auto draft = AtomicFile::DraftOf(SavePath());
  for (size_t length : {newer.size() - 1, newer.size()}) {
    std::ofstream(draft) << newer.substr(0, length);
    Running game;
    CHECK(game.common.email == (length == newer.size() ? "newer" : "older"));
  }
  CHECK(SaveWith("newest") != newer);
}

TEST_CASE("on a full disk the last good save stays, and the next one follows when there is room") {
  Running game;
  game.common.email = "good";
  REQUIRE(game.storage.SaveToLocalAndWait());
  const auto good = AtomicFile::Read(SavePath());

  {
    const FullDisk disk;
    HeardLog log;
    for (const char* email : {"first", "second"}) {
      game.common.email = email;
      CHECK_FALSE(game.storage.SaveToLocalAndWait());
    }
    CHECK(log.lines.size() == 1);
  }
  CHECK(AtomicFile::Read(SavePath()) == good);
  CHECK(game.storage.SaveToLocalAndWait());
  CHECK(AtomicFile::Read(SavePath()) != good);
}

TEST_CASE("killed at any moment, the game goes on from a whole save of the last second") {
  using Time = std::chrono::steady_clock::time_point;
  const auto now = std::chrono::steady_clock::now;
  constexpr int Kills = 200, Most = 100'000;
  struct Seen {  // by the games that are killed
    std::atomic<int> loaded;
    bool whole;
    Time lost;  // when the first change was made that isn't there; 0 if all are
    Time changed[Most];
  };
  auto* seen =
      static_cast<Seen*>(mmap(nullptr, sizeof(Seen), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  REQUIRE(seen != MAP_FAILED);
  { Running game; }  // makes the key
  std::filesystem::remove(SavePath());

  const auto play = [&](bool hurry) {
    Running game;
    const int last = int(game.common.revenueCount);
    seen->whole = game.common.name->size() == size_t(last);
    for (auto [name, entry] : game.common.configHub) seen->whole &= entry.duration == last;
    seen->lost = seen->changed[last + 1];
    for (int change = last + 1; seen->changed[change] != Time(); ++change) seen->changed[change] = {};
    seen->loaded = last;
    for (int change = last + 1; change < Most; ++change) {
      seen->changed[change] = now();
      if (hurry) game.common.revenueCount = change;
      SetNumber(game.common.revenueCount, change);
      game.common.name = std::string(change, 'x');
      for (const char* name : {"a", "b", "c"}) game.common.configHub.GetOrAdd(name).duration = change;
      game.world.RunFrame();
      usleep(500);
    }
  };
  int kept = 0;
  Time killed = now();
  for (int kill = 0; kill <= Kills; ++kill) {
    const bool isLong = kill % 100 == 99;
    seen->loaded = -1;
    const pid_t game = fork();
    if (game == 0) {
      play(!isLong);
      _exit(0);
    }
    while (seen->loaded < 0) usleep(100);
    REQUIRE(seen->whole);
    REQUIRE(seen->loaded >= kept);
    kept = seen->loaded;
    if (seen->lost != Time()) CHECK(killed - seen->lost < std::chrono::seconds(1));
    usleep(isLong ? 1'300'000 : 1000 + kill * 97 % 20'000);
    killed = now();
    ::kill(game, SIGKILL);
    int state = 0;
    waitpid(game, &state, 0);
    REQUIRE(WIFSIGNALED(state));
  }
  CHECK(kept > Kills);
  munmap(seen, sizeof(Seen));
}
