#include <doctest/doctest.h>

#include <fstream>
#include <sstream>

#include "engine/app/App.h"
#include "engine/assets/ContentFiles.h"
#include "engine/platform/Device.h"
#include "game/app/StartGame.h"

using namespace engine;
namespace fs = std::filesystem;

static const fs::path Root = SOURCES, Example = Root / "tests/game/example";

static std::string Read(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}

TEST_CASE("the example in docs/first-window.md does what its script says") {
  ContentFiles::Shared().AddRoot(Example);
  App app({.data = Device::DataFolder(),
           .headless = true,
           .fast = true,
           .open = "LostAndFound",
           .script = Example / "LostAndFound.script"});
  larkmoor::StartGame(app);
  CHECK(app.Run() == 0);
}

TEST_CASE("the pages show the examples as they are") {
  std::string examples;
  for (const fs::path& file : fs::recursive_directory_iterator(Example)) {
    if (fs::is_regular_file(file) && !file.stem().string().ends_with("Test")) examples += Read(file);
  }
  for (const char* name : {"first-window.md", "events.md"}) {
    const std::string page = Read(Root / "docs" / name), fence = "\n```";
    int blocks = 0;
    for (size_t at = 0; (at = page.find(fence, at)) != page.npos; ++blocks) {
      const size_t begin = page.find('\n', at + 1) + 1, end = page.find(fence, begin);
      REQUIRE(end != page.npos);
      const std::string block = page.substr(begin, end - begin);
      CHECK_MESSAGE(examples.find(block) != examples.npos, name << ": " << block);
      at = end + fence.size();
    }
    CHECK(blocks >= 4);
  }
}
