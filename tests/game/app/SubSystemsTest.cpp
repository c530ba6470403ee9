/*
 * Follows subsystems from start to release, first with two small services that write each call
 * into one string, then with the whole game. Comparing the string as a whole catches a call that
 * is missing, doubled or out of order. Leaving the inner scope releases everything, so the checks
 * after it expect nothing to be registered.
 */
#include <doctest/doctest.h>

#include "game/app/StartGame.h"
#include "game/app/SubSystemManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/RoutineManager.h"
#include "game/core/events/SceneEvents.h"

using namespace larkmoor;

namespace {

std::string story;

// The number makes each service a type of its own, with its own Instance and registration.
template <int Number>
struct Service : GlobalSystem<Service<Number>> {
  static void Note(const char* what) { story += what + std::to_string(Number) + " "; }
  void Init() override {
    Note("init");
    // A service can't be reached during its own Init, but the one added before it can, so an Init
    // may rely on its predecessors.
    CHECK_FALSE(Service::Registered());
    if constexpr (Number > 1) CHECK(Service<Number - 1>::Registered());
    // A failed Init doesn't take the service out: the expected story still has start1, update1 and
    // release1.
    if (Number == 1) throw std::runtime_error("failed");
  }
  void Start() override { Note("start"); }
  void Update(float) override { Note("update"); }
  void OnApplicationPause(bool paused) override { Note(paused ? "pause" : "resume"); }
  void Release() override {
    // An object is still registered while it is being released, so others may call it until then.
    CHECK(&Service::Instance() == this);
    Note("release");
  }
};

}  // namespace

TEST_CASE("subsystems come up in their order and go down in the opposite one") {
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  {
    SubSystemManager subSystems;
    subSystems.AddSubSystem<Service<1>>("group");
    subSystems.AddSubSystem<Service<2>>("group");
    subSystems.Start();
    subSystems.Update(1);
    subSystems.OnApplicationPause(true);
  }
  Log::SetSink(log);
  CHECK(story == "init1 init2 start1 start2 update1 update2 pause1 pause2 release2 release1 ");
  CHECK_FALSE(Service<1>::Registered());
  CHECK_THROWS_AS(Service<1>::Instance(), MissingObject);
}

TEST_CASE("the game comes to life, tells of pauses, and leaves nothing behind") {
  // The second run would fail to start cleanly if the first had left a subsystem registered.
  for (int run = 0; run < 2; ++run) {
    World world;
    StartGame();
    CHECK(RoutineManager::Registered());
    std::vector<bool> pauses;
    EventDispatcher::Instance().AddEventListener(Events::OnApplicationPause,
                                                 [&](bool paused) { pauses.push_back(paused); });
    world.Pause(true);
    world.Pause(false);
    world.RunFrame();
    CHECK(pauses == std::vector{true, false});
  }
  CHECK_FALSE(RoutineManager::Registered());
}
