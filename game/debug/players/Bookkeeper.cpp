// For tools/kill and tools/days, which ask whether anything that was paid for or won is lost, or comes twice.
//
//   books              From now on, in every frame: whatever has become less must have bought something in that same
//                      frame, for the game may end after any; and the prize of an event must have been noted, or it
//                      would be paid again. Each such moment goes into the file `books`. The next game begins with the
//                      last of them. One that was killed may have lost some, and it tells how much play that was.
//   kill SECONDS MS    After so much play the game slows to its real pace, and MS milliseconds later it gets SIGKILL.
#include <signal.h>

#include <fstream>
#include <set>
#include <sstream>
#include <thread>

#include "engine/app/Script.h"
#include "engine/app/Trace.h"
#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/debug/players/Holdings.h"
#include "game/flow/SceneFsm.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

using namespace std::chrono;

int64_t WallTime() { return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count(); }
std::filesystem::path BooksFile() { return Device::DataFolder() / "books"; }
std::filesystem::path DeathFile() { return Device::DataFolder() / "killed-at"; }
std::filesystem::path EndedRunsFile() { return Device::DataFolder() / "ended-runs"; }

struct Entry {
  RECORD(Entry)
  FIELD(wallTime, int64_t) = 0;
  FIELD(version, uint64_t) = 0;
  FIELD(holdings, Holdings);

  static Entry Now() { return {WallTime(), StorageManager::Instance().LocalVersion(), HoldingsInSave()}; }
};

void CompareWithEarlierBooks(const Entry& loaded) {
  std::vector<Entry> entries;
  std::ifstream file(BooksFile());
  for (std::string line; std::getline(file, line);) {
    if (Entry entry; FromJson(entry, line)) entries.push_back(std::move(entry));  // the last may be cut off
  }
  if (entries.empty()) return;
  int64_t killedAt = 0;
  const bool killed = bool(std::ifstream(DeathFile()) >> killedAt);

  // Or it was killed in a frame that had reached the save, but not yet the books.
  const auto same = std::ranges::find(entries.rbegin(), entries.rend(), loaded.holdings, &Entry::holdings);
  const bool newer =
      loaded.version > entries.back().version && Unrewarded(entries.back().holdings, loaded.holdings).empty();
  const bool whole = same == entries.rend() || same == entries.rbegin();
  if ((same == entries.rend() && !newer) || !(killed || whole)) {
    throw std::runtime_error("the save is no moment in which the game may have ended; it differs from the last by" +
                             Changes(entries.back().holdings, loaded.holdings));
  }
  Log::Info(Format("lost {0} ms", whole ? 0 : killedAt - std::prev(same)->wallTime));
}

class Bookkeeper : public Manager<Bookkeeper> {
 public:
  void Open() {
    CompareWithEarlierBooks(last_);
    std::filesystem::remove(DeathFile());
    file_.open(BooksFile());
    file_ << ToJson(last_) << std::endl;
    std::ifstream ended(EndedRunsFile());
    for (std::string run; ended >> run;) endedRuns_.insert(run);
    Trace::Told().Add(this, [this](std::string_view kind, std::string_view what) {
      if (kind == "reward" && IsPrize(what)) prize_ = what;
    });
    EventManager::Subscribe(this, &Bookkeeper::OnSaveReplaced);
  }

  void OnLateUpdate() override {
    const std::string prize = std::exchange(prize_, {});
    if (StorageManager::Instance().LocalVersion() == last_.version) return;
    const Entry before = std::exchange(last_, Entry::Now());
    if (before.holdings == last_.holdings) return;
    file_ << ToJson(last_) << std::endl;
    if (std::exchange(isOther_, false)) return;
    const bool inLevel = SceneFsm::Instance().GetCurrSceneType() == SceneType::RavadIvod;
    const std::string loss = Unrewarded(before.holdings, last_.holdings, inLevel);
    if (!loss.empty()) Log::Error("nothing came for the " + loss + ":" + Changes(before.holdings, last_.holdings));
    if (!prize.empty() && !NotesPrize(before.holdings, last_.holdings))
      Log::Error("nothing notes the prize " + prize + ":" + Changes(before.holdings, last_.holdings));
    WatchRuns(before.holdings);
  }

 private:
  void OnSaveReplaced(const ProfileReplacedEvent&) {
    isOther_ = true;
    endedRuns_.clear();
    std::filesystem::remove(EndedRunsFile());
  }

  // An event that began again would pay its prizes again.
  void WatchRuns(const Holdings& before) {
    for (const std::string& run : RunsOnlyIn(before, last_.holdings)) {
      endedRuns_.insert(run);
      std::ofstream(EndedRunsFile(), std::ios::app) << run << '\n';
    }
    for (const std::string& run : RunsOnlyIn(last_.holdings, before)) {
      if (endedRuns_.contains(run)) Log::Error("the event " + run + " had ended, and began again");
    }
  }

  Entry last_ = Entry::Now();
  std::ofstream file_;
  std::string prize_;  // that an event has paid in this frame
  std::set<std::string> endedRuns_;
  bool isOther_ = false;  // another save has taken the place of this one
};

// The blow comes from another thread, so it finds the game and the writers of its files wherever they happen to be.
Routine Kill(double seconds, int delay) {
  co_await RealSeconds{seconds};
  Log::Info(Format("killed at progress {0}, in the scene {1}", HomeSave().unlockNodeCount.Get(), Trace::Scene()));
  static std::atomic<int64_t> deviceTime = GameClock().DeviceTime();
  std::thread([delay, file = DeathFile()] {
    std::this_thread::sleep_for(milliseconds(delay));
    std::ofstream(file) << WallTime() << ' ' << deviceTime / 1000 << std::endl;
    raise(SIGKILL);
  }).detach();
  while (true) {
    std::this_thread::sleep_for(duration<float>(GameClock().RealDelta()));
    co_await NextFrame{};
    deviceTime = GameClock().DeviceTime();
  }
}

void LightTheFuse(const std::string& values) {
  double seconds = 0;
  int delay = 0;
  if (!(std::istringstream(values) >> seconds >> delay)) throw std::runtime_error("kill needs two numbers");
  World::Current().Start(Kill(seconds, delay));
}

const bool booksCommands = Script::Add("books", [](const std::string&) { Bookkeeper::Instance().Open(); }) &&
                           Script::Add("kill", LightTheFuse);

}  // namespace
}  // namespace larkmoor
