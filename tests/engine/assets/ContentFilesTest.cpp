/*
 * Checks that content is found alike in a folder and in a bundle packed from it, and that of
 * several roots the first with a usable copy answers. Sample writes a small content tree under a
 * random name, Pack turns it into a bundle, and the tests add either as a root and read through
 * ContentFiles. Sample also catches the log, as some tests compare the warnings with the result.
 */
#include "engine/assets/ContentFiles.h"

#include <doctest/doctest.h>

#include <fstream>

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

struct Sample {
  const fs::path base = Device::DataFolder() / RandomId(), folder = base / "content", bundle = base / "content.pack";
  std::vector<std::string> warnings;
  Log::Sink before = Log::SetSink([this](LogLevel, std::string_view line) { warnings.emplace_back(line); });

  Sample() {
    // Two names that differ in case alone: an exact match must win over a loose one.
    Write("ui/Common/Notice.ui", "exact");
    Write("ui/Common/notice.ui", "lower");
    Write("UI/other.ui", "other");
    Write("tables/level.json", std::string(100'000, 'x'));
    Write("sound.ogg", RandomBytes(10'000));
    Write("empty", "");
    REQUIRE_FALSE(AtomicFile::Write(base / "secret", "secret"));
    // leak and up are links that lead out of the content folder to base/secret; reading through
    // them must fail.
    fs::create_symlink("../secret", folder / "leak");
    fs::create_symlink("..", folder / "up");
  }
  ~Sample() { Log::SetSink(before); }

  void Write(const char* path, std::string_view text) { REQUIRE_FALSE(AtomicFile::Write(folder / path, text)); }
  void Pack() {
    ContentFiles files;
    REQUIRE(files.AddRoot(folder));
    auto paths = files.List("");
    paths.push_back("ui/Common/notice.ui");  // a list names each path once, in one case
    REQUIRE(files.WriteBundle(paths, bundle));
  }
};

}  // namespace

TEST_CASE("a folder and its bundle answer alike") {
  Sample sample;
  sample.Pack();
  // The 100,000 equal letters shrink to almost nothing while the 10,000 random bytes can't, so the
  // limit shows that packing compresses.
  CHECK(fs::file_size(sample.bundle) < 12'000);
  for (const fs::path& root : {sample.folder, sample.bundle}) {
    CAPTURE(root);
    ContentFiles files;
    REQUIRE(files.AddRoot(root));
    CHECK(files.Read("ui/Common/Notice.ui") == "exact");
    CHECK(files.Read("ui/Common/notice.ui") == "lower");
    CHECK(files.Read("Ui/OTHER.ui") == "other");
    CHECK(files.Read("TABLES/Level.json") == std::string(100'000, 'x'));
    CHECK(files.Read("sound.ogg") == AtomicFile::Read(sample.folder / "sound.ogg"));
    CHECK(files.Read("empty") == "");
    CHECK_FALSE(files.Exists("ui/Common"));
    CHECK_FALSE(files.Exists("ui/Common/Notice"));
    CHECK(files.List("UI/") == std::vector<std::string>{"ui/Common/Notice.ui", "UI/other.ui"});
    // Six files were written, but the two notices count as one name, and the links aren't listed.
    CHECK(files.List("").size() == 5);
    for (auto bad : {"/etc/passwd", "../secret", "ui/../../secret", "leak", "up/secret", "LEAK", ""}) {
      CAPTURE(bad);
      CHECK_FALSE(files.Read(bad));
    }
  }
}

TEST_CASE("the first root wins, and a root added again is read anew") {
  Sample sample;
  sample.Pack();
  REQUIRE_FALSE(AtomicFile::Write(sample.base / "patch/ui/OTHER.ui", "patched"));
  ContentFiles files;
  REQUIRE(files.AddRoot(sample.base / "patch"));
  REQUIRE(files.AddRoot(sample.bundle));
  CHECK(files.Read("UI/other.ui") == "patched");
  CHECK(files.List("ui/o") == std::vector<std::string>{"ui/OTHER.ui"});

  // The bundle is replaced on disk while in use. Its old content is served until the root is added
  // again, which leaves it in its place behind patch; AddRootInFront is what moves it.
  sample.Write("fresh", "fresh");
  sample.Pack();
  CHECK(files.Read("sound.ogg"));
  CHECK_FALSE(files.Exists("fresh"));
  REQUIRE(files.AddRoot(sample.bundle));
  CHECK(files.Read("fresh") == "fresh");
  CHECK(files.Read("UI/other.ui") == "patched");
  REQUIRE(files.AddRootInFront(sample.bundle));
  CHECK(files.Read("UI/other.ui") == "other");
}

TEST_CASE("a newer table that is broken or emptied leaves the older one in force") {
  const std::string older = R"({"rows": [{"Id": 1}], "none": [], "words": {"a": "b", "c": {"d": "e"}}})";
  // What had entries in the older table must be there again, with the same kind of value and not
  // empty. The list none may stay empty, as it was before, and new keys or changes deeper down,
  // such as c turning from an object into text, are accepted.
  struct {
    const char* newer;
    bool serves;
  } cases[] = {
      {R"({"rows": [{"Id": 2, "More": 3}], "words": {"c": "d"}, "none": [], "new": 1})", true},
      {R"({"rows": [{"Id": 2},], "words": {"a": "b"}, "none": []})", false},
      {R"({"rows": [], "words": {"a": "b"}, "none": []})", false},
      {R"({"rows": {"Id": 2}, "words": {"a": "b"}, "none": []})", false},
      {R"({"rows": [{"Id": 2}], "none": []})", false},
      {"[1]", false},
      {"{}", false},
      {"", false},
  };
  Sample sample;
  sample.Write("table.json", older);
  for (const auto& [newer, serves] : cases) {
    CAPTURE(newer);
    REQUIRE_FALSE(AtomicFile::Write(sample.base / "newer/table.json", newer));
    ContentFiles source, files;
    REQUIRE((source.AddRoot(sample.base / "newer") && source.WriteBundle({"table.json"}, sample.bundle)));
    REQUIRE((files.AddRoot(sample.bundle) && files.AddRoot(sample.folder)));
    sample.warnings.clear();
    CHECK(files.Read("table.json") == (serves ? newer : older));
    CHECK(sample.warnings.empty() == serves);
  }
}

TEST_CASE("damaged bundles give nothing") {
  Sample sample;
  sample.Pack();
  const std::string sound = *AtomicFile::Read(sample.bundle);
  const auto opens = [&](std::string_view bytes) {
    std::ofstream(sample.bundle) << bytes;
    sample.warnings.clear();
    const bool opened = ContentFiles().AddRoot(sample.bundle);
    CHECK(sample.warnings.empty() == opened);
    return opened;
  };
  CHECK(opens(sound));
  CHECK_FALSE(opens(sound + "x"));
  // Tries each length below 400, then goes on in leaps of 997 through the packed data.
  for (size_t length = 0; length < sound.size(); length += length < 400 ? 1 : 997)
    CHECK_FALSE(opens(sound.substr(0, length)));
  for (size_t at = 0; at < 192; ++at) {  // as far as the index goes
    std::string broken = sound;
    broken[at] ^= 64;
    CHECK_FALSE(opens(broken));
  }

  std::string broken = sound;
  // Damage in the index keeps the root from opening, while a flipped bit in the data, as here,
  // lets it open and spoils just the one file it hits.
  broken[sound.size() - 500] ^= 1;
  REQUIRE_FALSE(AtomicFile::Write(sample.bundle, broken));
  ContentFiles files;
  REQUIRE(files.AddRoot(sample.bundle));
  sample.warnings.clear();
  int unreadable = 0;
  for (const auto& path : files.List("")) unreadable += !files.Read(path);
  CHECK(unreadable == 1);
  CHECK(sample.warnings.size() == 1);

  REQUIRE(files.AddRoot(sample.folder));  // an older copy is better than none
  for (const auto& path : files.List("")) CHECK(files.Read(path) == AtomicFile::Read(sample.folder / path));
}
