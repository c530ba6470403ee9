// For measures over a stretch of play:
//
//   gauge      begins to watch
//   reading    tells how much the memory has grown since, and the longest frame outside of loading and scene changes
#include <time.h>
#include <unistd.h>

#include <fstream>

#include "engine/app/Script.h"
#include "game/core/Format.h"
#include "game/core/Manager.h"
#include "game/flow/SceneFsm.h"

namespace larkmoor {
namespace {

// This thread's own, which other programs don't stretch.
double WorkedMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

double ResidentMegabytes() {
  double pages = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> pages >> resident;
  return resident * double(getpagesize()) / (1 << 20);
}

class Gauge : public Manager<Gauge> {
 public:
  void OnUpdate() override {
    const SceneFsm& scenes = SceneFsm::Instance();
    const bool loading = scenes.IsChanging() || scenes.GetCurrSceneType() == SceneType::Loading;
    const double now = WorkedMilliseconds(), frame = now - std::exchange(frameBegan_, now);
    if (std::exchange(wasLoading_, loading) || loading || frame <= longest_) return;
    longest_ = frame;
    longestAt_ = GameClock().RealTime();
  }

  void Tell() const {
    Log::Info(Format("memory_growth {0:F1} MB", ResidentMegabytes() - memoryAtFirst_));
    Log::Info(Format("longest_frame {0:F1} ms, after {1:F1} s", longest_, longestAt_));
  }

 private:
  double memoryAtFirst_ = ResidentMegabytes(), frameBegan_ = WorkedMilliseconds();
  double longest_ = 0, longestAt_ = 0;
  bool wasLoading_ = true;
};

const bool added = Script::Add("gauge", [](const std::string&) { Gauge::Instance(); }) &&
                   Script::Add("reading", [](const std::string&) { Gauge::Instance().Tell(); });

}  // namespace
}  // namespace larkmoor
