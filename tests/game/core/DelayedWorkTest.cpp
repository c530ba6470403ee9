/*
 * Checks debounced, throttled and scheduled actions against a simulated clock that moves 0.1 s a
 * frame. An action made by Note writes its label and the frame in which it ran to done, so the
 * tests compare exact frames instead of waiting.
 */
#include <doctest/doctest.h>

#include <thread>

#include "engine/core/MainThread.h"
#include "game/app/StartGame.h"
#include "game/core/DelayAction.h"
#include "game/core/RoutineManager.h"
#include "game/core/TimeScheduler.h"

using namespace larkmoor;

namespace {

struct Owner : Component {};

struct Timed {
  World world;
  std::vector<std::string> done;
  Timed() { world.clock.Simulate(0, 0.1f); }
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) world.RunFrame();
  }
  std::function<void()> Note(std::string what) {
    return [this, what] { done.push_back(what + " " + std::to_string(world.clock.Frame())); };
  }
};

using Done = std::vector<std::string>;

}  // namespace

TEST_CASE_FIXTURE(Timed,
                  "a debounced action runs once on the main thread, after the burst, with the burst's first action") {
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  for (const char* name : {"first", "second", "third"}) {
    // Joining at once keeps the three calls in order. Each one restarts the wait: 1000 ms are ten
    // frames, so the first call alone would be due near frame 10, but those after frames 3 and 6
    // push it to 17.
    std::jthread([&] { DelayAction::Debounce("key", 1000, Note(name)); }).join();
    DelayAction::Debounce(std::string("other ") + name, 350, [] { throw std::runtime_error("failed"); });
    Run(3);
  }
  Run(20);
  Log::SetSink(log);
  CHECK(done == Done{"first 17"});
  DelayAction::Debounce("key", 100, Note("again"));
  Run(2);
  CHECK(done.size() == 2);
}

TEST_CASE_FIXTURE(Timed, "a throttled action runs at once, and then not again within its time") {
  for (int i = 0; i < 13; ++i) {
    if (i == 0 || i == 5 || i == 12) DelayAction::Throttle("key", 1000, Note("ran"));
    Run(1);
  }
  CHECK(done == Done{"ran 0", "ran 12"});
}

TEST_CASE_FIXTURE(Timed, "scheduled tasks wait for game time, can be stopped, and end with their owner") {
  StartGame();
  // At half speed a frame is worth 0.05 s of game time, so a task of 1 s runs in frame 20.
  world.clock.SetScale(0.5f);
  auto owner = SceneObject::Create("owner")->Add<Owner>();
  TimeScheduler::Schedule(1, Note("task"));
  TimeScheduler::Stop(TimeScheduler::Schedule(1, Note("stopped")));
  TimeScheduler::Schedule(1, {owner.Get(), Note("owner's")});
  owner->Object().Destroy();
  Run(30);
  CHECK(done == Done{"task 20"});

  TimeScheduler::Schedule(1, Note("late"));
  RoutineManager::Instance().StopAllRoutines();
  Run(30);
  CHECK(done.size() == 1);
}
