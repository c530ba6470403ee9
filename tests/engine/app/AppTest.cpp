/*
 * Runs the whole App, once without a window to see its exit code and once minimised to see a
 * reminder fall due.
 */
#include <SDL.h>
#include <doctest/doctest.h>

#include <future>
#include <stdexcept>
#include <thread>

#include "engine/app/App.h"
#include "engine/platform/Device.h"
#include "engine/platform/Notices.h"

using namespace engine;

static Routine Fail() {
  // The wait puts the throw inside app.Run().
  co_await NextFrame{};
  throw std::runtime_error("broken");
}

TEST_CASE("a run that nobody watches fails with the first error that the game has survived") {
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  for (const bool broken : {false, true}) {
    App app({.data = Device::DataFolder(), .headless = true, .fast = true, .script = "/dev/null"});
    if (broken) app.world.Start(Fail());
    CHECK(app.Run() == (broken ? 1 : 0));
  }
  Log::SetSink(log);
}

TEST_CASE("a reminder that falls due while the game is minimised is shown at once") {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  App app({.data = Device::DataFolder()});
  const auto tell = [](SDL_Event event) { SDL_PushEvent(&event); };
  tell({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
  // DeviceTime is in milliseconds, the notices count in seconds. The reminder is due after one
  // second, and the quit event that ends Run comes a second later.
  const int64_t now = app.world.clock.DeviceTime() / 1000, due = now + 1;
  Notices::Shared().Update(now);
  Notices::Shared().Schedule({1, due, "Energy", "is full"});
  // The future needs a name: as a temporary, its destructor would wait for the quit event before
  // Run had begun.
  const auto end = std::async([&] {
    std::this_thread::sleep_for(std::chrono::seconds(2));
    tell({.type = SDL_QUIT});
  });
  CHECK(app.Run() == 0);
  CHECK(Notices::Shared().ShownAt() == due);
}
