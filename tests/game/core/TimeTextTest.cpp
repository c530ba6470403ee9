/*
 * Checks how durations are written for players, and how the device's zone and the server's time
 * decide dates and ages.
 */
#include "game/core/TimeText.h"

#include <doctest/doctest.h>

#include "engine/assets/GameContent.h"
#include "engine/core/World.h"

using namespace larkmoor::CommonUtils;

constexpr int64_t Minute = 60, Hour = 3600, Day = 86400;

TEST_CASE("durations as players read them") {
  engine::OpenGameContent();
  // FormatLongToTimeStr takes milliseconds, the other two take seconds. Negative time counts as
  // zero, and parts of a second are cut. After a full day, 30 minutes without an hour show as 1h
  // and 29 as nothing, while 3h 59m stays 3h.
  const struct {
    std::string made, expected;
  } cases[] = {
      {FormatLongToTimeStr(-5), "00:00:00"},
      {FormatLongToTimeStr(59999), "00:00:59"},
      {FormatLongToTimeStr((Day - 1) * 1000), "23:59:59"},
      {FormatLongToTimeStr(Day * 1000), "1d"},
      {FormatLongToTimeStr((Day + 29 * Minute) * 1000), "1d"},
      {FormatLongToTimeStr((Day + 30 * Minute) * 1000), "1d 1h"},
      {FormatLongToTimeStr((2 * Day + 3 * Hour + 59 * Minute) * 1000), "2d 3h"},
      {FormatLongToTimeStr((Day + 2 * Hour + 5 * Minute) * 1000, true), "1d 02:05"},
      {FormatUlongToTimeStr(65), "1m 05s"},
      {FormatUlongToTimeStr(Hour), "1h 00m"},
      {FormatUlongToTimeStr(Day), "24h 00m"},
      {FormatUlongToTimeStr(Day + Hour + 61), "1d 01h"},
      {GetInfinityEnergyNumText(59), "59s"},
      {GetInfinityEnergyNumText(100), "1.67m"},
      {GetInfinityEnergyNumText(5400), "1.5h"},
  };
  for (const auto& [made, expected] : cases) CHECK(made == expected);
}

TEST_CASE("today is the device's own date, whatever its zone") {
  engine::World world;
  // Whole division cuts to midnight UTC. The device's day runs from 15:00 to 15:00 UTC, so 20
  // hours before noon is 01:00 there on the same day, but 22 hours before is 23:00 of the day
  // before.
  const int64_t noon = 1'800'000'000'000 / 86'400'000 * 86'400'000 + 12 * Hour * 1000;
  world.clock.Simulate(noon);
  world.clock.SetDeviceOffset(int(9 * Hour));  // there it is 21:00
  CHECK(IsSameDayWithToday(noon - 20 * Hour * 1000));
  CHECK(IsSameDayWithToday(noon + 2 * Hour * 1000));
  CHECK_FALSE(IsSameDayWithToday(noon + 4 * Hour * 1000));
  CHECK_FALSE(IsSameDayWithToday(noon - 22 * Hour * 1000));

  CHECK(GetLastSyncServerTime() == 0);
  world.clock.SetServerTime(noon + 5);
  CHECK(GetLastSyncServerTime() == noon + 5);
  // The text is a time in seconds, valid while less than 60 seconds old.
  CHECK(IsLocalConfigValid(std::to_string(noon / 1000 - 59), 60));
  CHECK_FALSE(IsLocalConfigValid(std::to_string(noon / 1000 - 60), 60));
  CHECK_FALSE(IsLocalConfigValid("soon", 60));
}
