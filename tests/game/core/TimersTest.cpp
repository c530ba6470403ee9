/*
 * Checks timers, which move by the seconds passed to Update, and the texts and time stamps made
 * from durations and dates.
 */
#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "game/core/TimeUtils.h"
#include "game/core/Timer.h"

using namespace larkmoor;

TEST_CASE("a timer tells of its cycles and, from then on, of its end") {
  AdvancedTimer timer(5, 1);
  std::vector<int> cycles, ends;
  int call = 0;
  timer.onCycle = [&](AdvancedTimer&) { cycles.push_back(call); };
  timer.onEnd = [&](AdvancedTimer&) { ends.push_back(call); };
  timer.Pause();
  CHECK_FALSE(timer.Update(10));
  timer.Start();
  // The sum reaches 1, 2, 3, 4 and 5 seconds in calls 3, 5, 8, 10 and 13; the 10 given while
  // paused does not count. Once the last cycle is over, onEnd comes with each Update, so call 14
  // reports it too.
  for (call = 1; call <= 14; ++call) timer.Update(0.4f);
  CHECK(cycles == std::vector{3, 5, 8, 10, 13});
  CHECK(ends == std::vector{13, 14});
  CHECK(timer.Normalize() == 1);
  CHECK(Timer(0).Normalize() == 1);
}

TEST_CASE("a timer's callback may fail or take itself off, and the timer goes on") {
  auto log = engine::Log::SetSink([](auto, auto) {});
  AdvancedTimer timer(2, 1);
  int cycles = 0, ends = 0;
  timer.onCycle = [&](AdvancedTimer& self) {
    // Clears the function that is running, then still uses its captures and throws: the timer has
    // to keep it alive during the call and catch the exception.
    self.onCycle = nullptr;
    ++cycles;
    throw std::runtime_error("failed");
  };
  timer.onEnd = [&](AdvancedTimer&) { ++ends; };
  for (int i = 0; i < 2; ++i) timer.Update(1);
  engine::Log::SetSink(log);
  CHECK(cycles == 1);
  CHECK(ends == 1);
}

TEST_CASE("durations and dates as texts") {
  World world;
  struct {
    int seconds;
    const char *longText, *shortText;
  } durations[] = {
      {0, "0m00s", "0m"}, {59, "0m59s", "0m"}, {3600, "1h00m", "1h"}, {86399, "23h59m", "23h"}, {90000, "1d01h", "1d"},
  };
  for (const auto& given : durations) {
    CHECK(TimeUtils::GetTimeString(given.seconds, false) == given.longText);
    CHECK(TimeUtils::GetTimeString(given.seconds, true) == given.shortText);
  }
  CHECK(TimeSpanExtensions::GetTimeStringByHourMinSec(93605) == "26:00:05");
  CHECK(TimeSpanExtensions::GetTimeStringBy_DHMS(93605) == "1D:02:00:05");
  CHECK(TimeSpanExtensions::GetTimeStringBy_DHMS(-1) == "0D:00:00:00");
  CHECK(TimeSpanExtensions::GetDateTimeString(1801396805) == "2027/1/31 12:00:05");

  world.clock.SetDeviceOffset(2 * 3600);
  CHECK(TimeUtils::GetDateTimeString(TimeUtils::GetDateTime(1801396805000)) == "2027-01-31  14:00:05");
  // Midnight two hours ahead of UTC is 22:00 UTC of the day before.
  CHECK(TimeUtils::GetDayTimeStamp(2027, 1, 31) == 1801346400000);
}

TEST_CASE("a day begins when the player's clock shows it, also in another season than now") {
  // In 2027 this zone changes its clocks on 28 March and 31 October. Using the present offset for
  // each date would put some of them an hour off midnight. The setting holds for the whole
  // process, so the test takes it out at the end.
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  tzset();
  World world;
  for (const auto& [month, day] : {std::pair{1, 31}, {3, 28}, {3, 29}, {7, 1}, {10, 31}, {11, 1}}) {
    const std::string text = TimeUtils::GetDateByTimeStamp(TimeUtils::GetDayTimeStamp(2027, month, day));
    CHECK(text.substr(5) == (month < 10 ? "0" : "") + std::to_string(month) + (day < 10 ? "-0" : "-") +
                                std::to_string(day) + "  00:00:00");
  }
  unsetenv("TZ");
  tzset();
}
