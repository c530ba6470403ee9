#include "engine/assets/ContentFiles.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/assets/HotPatchManager.h"
#include "tests/ExpectedError.h"

using namespace engine;
using namespace larkmoor;
namespace fs = std::filesystem;

TEST_CASE("patches replace hooks until they are unloaded, if the maker has signed them for this build") {
  const fs::path folder = Device::DataFolder() / RandomId(), patches = folder / "tables/Patches";
  const auto save = [](const fs::path& file, const std::string& text) { REQUIRE_FALSE(AtomicFile::Write(file, text)); };
  const auto run = [&](const std::string& command) {
    REQUIRE_MESSAGE(std::system(("cd '" + folder.string() + "' && " + command).c_str()) == 0, command);
  };
  const auto make = [&](const std::string& name, int level, const std::string& game) {
    save(folder / "fix.cpp", R"(#include "game/core/Patch.h"
                                #include "game/sdk/analytics/ReportFacts.h"
                                REPLACE_HOOK(larkmoor::ReportFacts::Level, [] { return )" +
                                 std::to_string(level) + "; });\n");
    run("'" SOURCES "/tools/patch' fix.cpp " + game + " key.pem > tables/Patches/" + name);
  };
  const std::string thisGame = "/proc/$PPID/exe";
  save(patches / "patchlist.txt", "first.patch\n\nmissing.patch\nsecond.patch\nchanged.patch\nother-build.patch\n");
  run("openssl genpkey -algorithm ed25519 -out key.pem");
  make("first.patch", 70, thisGame);
  make("second.patch", 71, thisGame);
  make("other-build.patch", 72, "/bin/sh");
  std::string changed = AtomicFile::Read(patches / "first.patch").value();
  changed[changed.size() / 2] ^= 1;
  save(patches / "changed.patch", changed);
  ContentFiles::Shared().AddRoot(folder);
  ReportFacts::Level.Fill([] { return 1; });

  CHECK(HotPatchManager::Init().empty());  // nobody's key
  run("openssl pkey -in key.pem -pubout -outform DER | tail -c 32 | od -An -v -tx1 | tr -d ' \\n' > ../patch-key");
  for (int start = 0; start < 2; ++start) {
    const ExpectedError missing("missing.patch is missing"), unsound("changed.patch is missing, or not signed");
    CHECK(HotPatchManager::Init() == std::vector<std::string>{"first.patch", "second.patch"});
    CHECK(ReportFacts::Level() == 71);
  }
  HotPatchManager::Clear();
  CHECK(ReportFacts::Level() == 1);
  fs::remove_all(patches);
}
