/*
 * Runs coroutines on a World with a simulated clock and compares what they leave in a shared
 * trace. Start runs a routine up to its first wait and later frames take it further; Frame hands
 * the trace out and empties it, so a check sees just what is new. The tilde entries come from
 * Mark's destructor and show when a coroutine's variables are destroyed.
 */
#include "engine/core/Routine.h"

#include <doctest/doctest.h>

#include "engine/core/World.h"

using namespace engine;

namespace {

std::string trace;

struct Mark {  // tells when a routine's variables go
  std::string name;
  ~Mark() { trace += "~" + name + " "; }
};

// The name is taken by value because the coroutine keeps a copy of its parameters; a reference
// could dangle after the first wait.
Routine Step(std::string name, int frames) {
  Mark mark{name};
  trace += name + "0 ";
  co_await Frames{frames};
  trace += name + "1 ";
}

Routine Failing() {
  co_await NextFrame{};
  throw std::runtime_error("broken");
}

Routine Outer(bool catches) {
  co_await Step("a", 1);
  try {
    co_await Failing();
  } catch (const std::runtime_error&) {
    trace += "caught ";
    if (!catches) throw;
  }
  trace += "after ";
}

struct Host : Component {};

struct Fixture {
  World world;
  Fixture() {
    world.clock.Simulate(0, 0.25f);
    trace.clear();
  }
  std::string Frame() {
    world.RunFrame();
    return std::exchange(trace, "");
  }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture,
                  "a routine runs at once up to its first wait, and a nested one hands back in the same frame") {
  auto log = Log::SetSink([](LogLevel, std::string_view line) { trace += std::string(line) + " "; });
  auto handle = world.Start(Outer(true));
  CHECK(std::exchange(trace, "") == "a0 ");
  CHECK(Frame() == "a1 ~a ");
  CHECK(handle.Running());
  CHECK(Frame() == "caught after ");
  CHECK_FALSE(handle.Running());
  handle.Stop();
  world.Start(Outer(false));
  Frame();
  CHECK(Frame() == "caught routine: broken ");
  Log::SetSink(log);
}

TEST_CASE_FIXTURE(Fixture, "each wait ends when its own clock says so") {
  static auto wait = [](std::string name, auto what) -> Routine {
    co_await std::move(what);
    trace += name + " ";
  };
  static int asked;
  asked = 0;
  // Asked once a frame and not at the start, so the third frame ends it.
  world.Start(wait("condition", Until{[] { return ++asked == 3; }}));
  world.Start(wait("game", Seconds{0.5}));
  world.Start(wait("real", RealSeconds{0.5}));
  world.Start(wait("end", EndOfFrame{}));
  world.Start(wait("other", world.Start(Step("s", 2))));
  trace.clear();
  // A frame is 0.25 s, so 0.5 real seconds take two frames; at half scale a frame adds 0.125 s of
  // game time and four are needed.
  world.clock.SetScale(0.5f);
  CHECK(Frame() == "end ");
  CHECK(Frame() == "real s1 ~s other ");
  CHECK(Frame() == "condition ");
  CHECK(Frame() == "game ");
  CHECK(world.routines.Count() == 0);
}

TEST_CASE_FIXTURE(Fixture, "routines end with their host, and one that stops itself still finishes its step") {
  auto object = SceneObject::Create("o");
  auto host = object->Add<Host>();
  auto handle = host->Start(Step("a", 5));
  object->SetActive(false);
  CHECK(std::exchange(trace, "") == "a0 ~a ");
  CHECK_FALSE(handle.Running());
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  // A hidden host starts nothing: the handle is dead from the outset.
  CHECK_FALSE(host->Start(Step("b", 1)).Running());
  Log::SetSink(log);
  object->SetActive(true);
  trace.clear();
  static RoutineHandle self;
  static auto stopping = [](Ref<SceneObject> own) -> Routine {
    Mark mark{"s"};
    co_await NextFrame{};
    self.Stop();
    own->DestroyNow();
    trace += "still ";
    co_await NextFrame{};
    trace += "never ";
  };
  self = host->Start(stopping(object));
  // Stop and DestroyNow don't cut the running step short; it goes on to its next wait, and there
  // its variables go.
  CHECK(Frame() == "still ~s ");
  CHECK(Frame() == "");
}
