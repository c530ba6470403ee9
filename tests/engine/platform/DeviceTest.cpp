/*
 * Checks what the engine asks of the operating system: zone offsets, a lasting device id, opening
 * web addresses, starting programs and keeping paths inside a folder. The cases change state of
 * the whole process, namely the TZ variable and the log sink. The sink is put back at the end of
 * each case that swaps it, while TZ keeps its last value.
 */
#include "engine/platform/Device.h"

#include <doctest/doctest.h>

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Launcher.h"
#include "engine/platform/SafePath.h"

using namespace engine;

TEST_CASE("zone offsets with daylight saving and without, on both halves of the earth") {
  constexpr int64_t January = 1'736'000'000, July = 1'752'000'000;
  constexpr int Hour = 3600;
  struct Case {
    const char* zone;
    int64_t time;
    int offset, standard;
  };
  // Sydney has summer in January, so its offset is 11 hours against a standard of 10, while Berlin
  // has its extra hour in July. Kolkata's 19,800 seconds show that half hours survive.
  for (const Case& each : {Case{"Europe/Berlin", January, Hour, Hour}, Case{"Europe/Berlin", July, 2 * Hour, Hour},
                           Case{"Australia/Sydney", January, 11 * Hour, 10 * Hour},
                           Case{"Asia/Kolkata", July, 11 * Hour / 2, 11 * Hour / 2}}) {
    CAPTURE(each.zone);
    setenv("TZ", each.zone, 1);
    // The C library takes over a changed TZ for certain only when tzset is called.
    tzset();
    CHECK(Device::ZoneOffset(each.time) == each.offset);
    CHECK(Device::StandardZoneOffset(each.time) == each.standard);
  }
}

TEST_CASE("the device id is kept in the data folder") {
  CHECK(Device::Id().size() == 32);
  CHECK(AtomicFile::Read(Device::DataFolder() / "device-id") == Device::Id());
}

TEST_CASE("only plain web addresses are opened") {
  for (auto good : {"https://example.com/a?b=c&d=%20#e", "HTTP://example.com", "https://[::1]:80/"}) {
    CAPTURE(good);
    CHECK(Browser::IsWebAddress(good));
  }
  const auto log = Log::SetSink([](LogLevel, std::string_view) {});
  for (auto bad : {"", "example.com", "file:///etc/passwd", "javascript:alert(1)", "--help", "https://", "https://a b",
                   "https://a\n.com", " https://example.com", "mailto:a@example.com"}) {
    CAPTURE(bad);
    CHECK_FALSE(Browser::Open(bad));
  }
  Log::SetSink(log);
}

TEST_CASE("a started program gets its arguments untouched") {
  // A shell would run the part in $( ), split at the semicolon and strip the quotes, so a file of
  // exactly this name proves that none was involved.
  const auto name = "a $(touch b); 'c' \"d\"";
  CHECK(Launch({"touch", "--", (Device::DataFolder() / name).string()}));
  // Launch may return before touch has made the file, so this waits up to 200 * 10 ms, two
  // seconds.
  for (int i = 0; i < 200 && !std::filesystem::exists(Device::DataFolder() / name); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  CHECK(std::filesystem::exists(Device::DataFolder() / name));
  CHECK_FALSE(Launch({"no-such-program-here"}));
}

TEST_CASE("paths from outside stay inside") {
  const auto root = Device::DataFolder() / "root";
  std::filesystem::create_directories(root / "a");
  // One link leads out to the parent, one stays within the root, and one points outside to a
  // target that need not exist.
  std::filesystem::create_symlink("..", root / "up");
  std::filesystem::create_symlink("a", root / "down");
  std::filesystem::create_symlink("/nowhere/at/all", root / "dangling");
  const auto log = Log::SetSink([](LogLevel, std::string_view) {});
  // Parts that don't exist yet are fine, and two dots count as a step up only when they are the
  // whole part.
  for (auto good : {"a", "a/new/file", "down/new", "..a", "a..b/c"}) {
    CAPTURE(good);
    CHECK(PathInside(root, good));
  }
  // "a/.." is refused although it would end at the root itself, and a path through "up" is refused
  // because of where the link leads.
  for (auto bad :
       {"", "/", "/etc", "..", "a/../..", "a/..", "a//b", "./a", "a/", "up", "up/new", "dangling", "dangling/new"}) {
    CAPTURE(bad);
    CHECK_FALSE(PathInside(root, bad));
  }
  Log::SetSink(log);
}
