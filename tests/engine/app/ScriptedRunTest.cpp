/*
 * Checks that a headless scripted run returns 1 if a routine threw, even though the game went on,
 * and 0 otherwise.
 */
#include <doctest/doctest.h>

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/platform/Device.h"

using namespace engine;

static Routine Fail() {
  // Thrown a frame later, the error falls inside Run.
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
