#include "game/sdk/core/Utils.h"

#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "engine/platform/Preferences.h"
#include "game/sdk/core/DelayActionManager.h"

using namespace larkmoor;

TEST_CASE("durations fill any format") {
  const struct {
    const char* format;
    int seconds;
    const char* text;
  } cases[] = {
      {"%hh:%mm:%ss", 3725, "01:02:05"},
      {"%mm:%ss", 3725, "62:05"},
      {"%mm:%ss", 59, "00:59"},
      {"%hh:%mm:%ss", 90061, "25:01:01"},
      {"%dd %hh:%mm:%ss", 90061, "01 01:01:01"},
      {"%hhh%mmm", 7260, "02h01m"},
      {"%dd %hh", 360000, "04 04"},
      {"%ds", 86400, "1s"},
      {"", 5, ""},
  };
  for (const auto& [format, seconds, text] : cases) CHECK(Utils::GetTimeString(format, seconds) == text);
}

TEST_CASE("days begin at midnight UTC") {
  World world;
  world.clock.SetDeviceOffset(5 * 3600);
  world.clock.Simulate(86'399'999);
  CHECK(Utils::TotalSeconds() == 86400);
  CHECK(Utils::GetTimeStampDateString(0) == "1970-01-01 05:00:00");
  world.clock.Simulate(86'400'000);
  CHECK_FALSE(Utils::IsSameDay(86399, 86400));
  CHECK(Utils::IsSameDay(86400, 172799));
}

TEST_CASE("players' ids") {
  CHECK(Utils::PlayerIdToString(0) == "b2c3d4");
  CHECK(Utils::StringToPlayerId("B2C3D5") == 1);
  CHECK(Utils::StringToPlayerId(Utils::PlayerIdToString(UINT64_MAX)) == UINT64_MAX);
  CHECK(Utils::StringToPlayerId("b2c3d5 ") == 0);
}

TEST_CASE("sizes of files") {
  const std::pair<float, const char*> cases[] = {{0, "0K"},      {50, "0.1K"},      {2048, "2.0K"},
                                                 {1536, "1.5K"}, {1048576, "1.0M"}, {15.5f * 1048576, "15.5M"}};
  for (const auto& [bytes, text] : cases) CHECK(Utils::FormatSize(bytes) == text);
}

TEST_CASE("texts without what can't be seen") {
  CHECK(Utils::Validate("\u202eL\u200b\u00e9a\n \u96c0\U0001f381\xff") == "L\u00e9a \u96c0");
}

TEST_CASE("the query of a link") {
  using Pairs = std::map<std::string, std::string>;
  CHECK(Utils::ParseQueryString("a?x=1&y&z=2=3") == Pairs{{"x", "1"}, {"y", ""}, {"z", ""}});
  CHECK(Utils::ParseQueryString("x=1&x=2") == Pairs{{"x", "1,2"}});
  CHECK(Utils::ParseQueryString("") == Pairs{});
}

TEST_CASE("hidden preferences") {
  for (const std::string text : {"", "abc", "sixteen bytes ok",
                                 "Gr\xC3\xBC\xC3\x9F"
                                 "e"}) {
    Utils::SaveToLocal("ad/global", text);
    CHECK(Utils::ReadFromLocal("ad/global", "none") == text);
    CHECK((text.size() < 8 || Preferences::Shared().GetText("ad/global").find(text) == text.npos));
  }
  CHECK(Utils::ReadFromLocal("missing", "none") == "none");
  for (const char* damaged : {"", "abc", "%%", "AAAAAAAAAAAAAAAAAAAAAA=="}) {
    Preferences::Shared().SetText("ad/global", damaged);
    CHECK(Utils::ReadFromLocal("ad/global", "none") == "none");
  }
}

TEST_CASE("of a burst the last action runs, once it is over") {
  World world;
  world.clock.Simulate(0, 0.1f);
  std::string ran;
  const auto ask = [&](const char* key, char action) {
    DelayActionManager::DebounceInMainThread(key, 1000, [&ran, action] { ran += action; });
  };
  ask("b", 'x');
  for (char action : {'1', '2', '3'}) {
    ask("a", action);
    for (int i = 0; i < 3; ++i) world.RunFrame();
  }
  for (int i = 0; i < 5; ++i) world.RunFrame();
  CHECK(ran == "x");
  for (int i = 0; i < 20; ++i) world.RunFrame();
  CHECK(ran == "x3");
}
