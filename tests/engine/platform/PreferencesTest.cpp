/*
 * Checks that preferences survive a restart, save themselves, and cope with damaged files and a
 * disk that refuses. A restart is played by opening a second object on the same file. HeardLog
 * collects what is logged meanwhile, since a failure should be reported once and not at every
 * attempt.
 */
#include "engine/platform/Preferences.h"

#include <doctest/doctest.h>

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"

using namespace engine;

namespace {

// Catches log lines for as long as it lives, then restores the former sink. The sink is set by the
// last member, so the vector and the mutex already exist when a line arrives, even from another
// thread.
struct HeardLog {
  std::vector<std::string> lines;
  std::mutex guard;
  Log::Sink before = Log::SetSink([this](LogLevel, std::string_view line) {
    std::lock_guard lock(guard);
    lines.emplace_back(line);
  });
  ~HeardLog() { Log::SetSink(before); }
};

}  // namespace

TEST_CASE("preferences outlive the program with any key and value") {
  const auto file = Device::DataFolder() / "round trip";
  // The length is given because the text holds a zero byte, where a plain literal would end. Tabs,
  // line ends and backslashes are signs of the file format itself and must come back unchanged.
  const std::string odd("ad/\tglobal\n\\t\0=end\n", 19);
  {
    Preferences preferences(file);
    preferences.SetText(odd, odd);
    preferences.SetText("", "");
    preferences.SetInt("least", std::numeric_limits<int64_t>::min());
    preferences.SetInt("small", -7);
    preferences.SetFloat("third", 1 / 3.f);
    preferences.SetText("gone", "x");
    preferences.Delete("gone");
  }
  Preferences preferences(file);
  CHECK(preferences.GetText(odd) == odd);
  CHECK(preferences.Has(""));
  CHECK(preferences.GetInt64("least") == std::numeric_limits<int64_t>::min());
  // The stored value doesn't fit an int, so the caller's default comes back instead of a truncated
  // number.
  CHECK(preferences.GetInt("least", 5) == 5);
  CHECK(preferences.GetInt("small") == -7);
  CHECK(preferences.GetFloat("third") == 1 / 3.f);
  CHECK(preferences.GetText("small", "no text") == "no text");
  CHECK_FALSE(preferences.Has("gone"));
  preferences.DeleteAll();
  REQUIRE(preferences.FlushAndWait());
  CHECK_FALSE(Preferences(file).Has("small"));
}

TEST_CASE("a change reaches the disk unasked") {
  const auto file = Device::DataFolder() / "unasked";
  Preferences preferences(file);
  preferences.SetInt("coins", 3);
  // Nothing here asks for a flush, so the write must come by itself within 50 * 100 ms, five
  // seconds.
  for (int i = 0; i < 50 && !std::filesystem::exists(file); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  }
  const auto text = AtomicFile::Read(file);
  REQUIRE(text);
  CHECK(text->find("coins") != text->npos);
}

TEST_CASE("damaged preferences are kept aside") {
  const auto file = Device::DataFolder() / "damaged";
  const std::string sound = "a\tint\t1\t\nb\ttext\tx\t\nend\n";
  // The first nine bytes are one complete entry, yet the file counts as damaged because the
  // closing "end" line is missing. The last three put a bad number, a short line and an unknown
  // escape before sound content, and even then nothing is taken over.
  for (const std::string& text :
       {std::string(), sound.substr(0, sound.size() / 2), sound.substr(0, 9), std::string(40, '\0'),
        "a\tint\t1x\t\n" + sound, "a\tint\n" + sound, "a\\x\ttext\tx\t\n" + sound}) {
    CAPTURE(text);
    // The name of the last round's copy must be free again, or this round's copy could not be
    // expected under number 1.
    std::filesystem::remove_all(file.string() + ".damaged-1");
    REQUIRE_FALSE(AtomicFile::Write(file, text));
    HeardLog log;
    Preferences preferences(file);
    CHECK_FALSE(preferences.Has("a"));
    CHECK(AtomicFile::Read(file.string() + ".damaged-1") == text);
    CHECK(log.lines.size() == 1);
  }
  REQUIRE_FALSE(AtomicFile::Write(file, sound));
  CHECK(Preferences(file).GetInt("a") == 1);
}

TEST_CASE("a disk that refuses is told once, and the game goes on") {
  HeardLog log;
  // A plain file takes the name of the folder, so nothing can be created below it until it is
  // removed.
  REQUIRE_FALSE(AtomicFile::Write(Device::DataFolder() / "no folder", ""));
  Preferences preferences(Device::DataFolder() / "no folder/preferences");
  for (int i = 1; i <= 3; ++i) {
    preferences.SetInt("coins", i);
    CHECK_FALSE(preferences.FlushAndWait());
  }
  CHECK(preferences.GetInt("coins") == 3);
  CHECK(log.lines.size() == 1);
  std::filesystem::remove(Device::DataFolder() / "no folder");
  CHECK(preferences.FlushAndWait());
}
