/*
 * Checks that scheduled notices survive in a file and come up at their time, with the log standing
 * in for the screen. Three objects open the same file in turn, each reading what the one before
 * has left.
 */
#include "engine/platform/Notices.h"

#include <doctest/doctest.h>

#include "engine/core/Log.h"
#include "engine/platform/Device.h"

using namespace engine;

TEST_CASE("notices are shown when due, once, and only those that fell due while the game ran") {
  std::vector<std::string> shown;
  const auto before = Log::SetSink([&](LogLevel, std::string_view line) { shown.emplace_back(line); });
  const auto file = Device::DataFolder() / "notices";
  const Notice late{1, 100, "Late", "-"}, soon{2, 300, "Energy", "is full\tagain"}, later{3, 250, "Guests", "wait"};
  {
    Notices notices(file);
    for (const Notice& notice : {late, soon, later, Notice{4, 260, "No", "no"}}) notices.Schedule(notice);
    // A second notice with the same id replaces the first, so only the last version of 2 is
    // listed, in order of time.
    notices.Schedule({2, 400, "Energy", "changed"});
    notices.Schedule(soon);
    notices.Cancel(4);
  }
  {
    Notices notices(file);
    CHECK(notices.List() == std::vector{late, later, soon});
    // Notice 1 was due at 100, before this first update, so it is dropped unseen. Notice 3, due at
    // 250, falls between 200 and 299 and is shown.
    notices.Update(200);
    CHECK(shown.empty());
    notices.Update(299);
    notices.Update(299);
    CHECK(shown == std::vector<std::string>{"notice: Guests: wait"});
  }
  CHECK(Notices(file).List() == std::vector{soon});
  Log::SetSink(before);
}
