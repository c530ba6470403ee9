// For measures over a stretch of play:
//
//   gauge      begins to watch, each time anew. From the first on, even a headless run is drawn once a second, so that
//              it holds the pictures that a player's would.
//   reading    tells how much the memory has grown since, and the longest frame outside of loading and scene changes,
//              without the time that the driver takes for drawing
#include "engine/app/Script.h"
#include "engine/platform/Memory.h"
#include "engine/render/DrawingTime.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/core/Manager.h"
#include "game/flow/SceneFsm.h"

namespace larkmoor {
namespace {

constexpr float SecondsBetweenLooks = 1;

// Without what is free already, and would go back to the system at one of the next changes of scene.
float MegabytesHeld() {
  ReturnFreeMemory();
  return MegabytesInUse();
}

double LogicMilliseconds() { return WorkedMilliseconds() - DrawingTime::Milliseconds(); }

class Gauge : public Manager<Gauge> {
 public:
  void Begin() {
    mostMemory_ = memoryAtFirst_ = MegabytesHeld();
    longest_ = 0;
    wasLoading_ = true;  // this frame doesn't count
  }

  void OnUpdate() override {
    TimeFrame();
    if (GameClock().RealTime() >= nextLook_) Look();
    frameBegan_ = LogicMilliseconds();
  }

  void Tell() const {
    Log::Info(Format("memory_growth {0:F1} MB, from {1:F0} MB; the most was {2:F0} MB",
                     MegabytesHeld() - memoryAtFirst_, memoryAtFirst_, mostMemory_));
    Log::Info(Format("longest_frame {0:F1} ms, after {1:F1} s", longest_, longestAt_));
  }

 private:
  void TimeFrame() {
    const SceneFsm& scenes = SceneFsm::Instance();
    const bool loading = scenes.IsChanging() || scenes.GetCurrSceneType() == SceneType::Loading;
    const double frame = LogicMilliseconds() - frameBegan_;
    if (std::exchange(wasLoading_, loading) || loading || frame <= longest_) return;
    longest_ = frame;
    longestAt_ = GameClock().RealTime();
  }

  void Look() {
    nextLook_ = GameClock().RealTime() + SecondsBetweenLooks;
    Screen::Current().Show();
    mostMemory_ = std::max(mostMemory_, MegabytesInUse());
  }

  float memoryAtFirst_ = 0, mostMemory_ = 0;
  double frameBegan_ = 0, longest_ = 0, longestAt_ = 0, nextLook_ = 0;
  bool wasLoading_ = true;
};

const bool gaugeCommands = Script::Add("gauge", [](const std::string&) { Gauge::Instance().Begin(); }) &&
                           Script::Add("reading", [](const std::string&) { Gauge::Instance().Tell(); });

}  // namespace
}  // namespace larkmoor
