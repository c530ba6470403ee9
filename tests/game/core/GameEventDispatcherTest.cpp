#include "game/core/GameEventDispatcher.h"

#include <doctest/doctest.h>

using namespace larkmoor;

namespace {

int total = 0;
void Count(int by) { total += by; }

}  // namespace

TEST_CASE("a dispatch calls all listeners of its key at once, free functions too, whatever one of them does") {
  World world;
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  auto& bus = GameEventDispatcher::Instance();
  bus.AddListener("COUNT", [&](int) {
    bus.RemoveListener("COUNT", &Count);
    throw std::runtime_error("failed");
  });
  bus.AddListener("COUNT", &Count);
  bus.AddListener("COUNT", &Count);
  bus.AddListener("COUNT", [](const std::string&) { total += 1000; });
  bus.Dispatch("COUNT", 3);
  CHECK(total == 3);
  bus.Dispatch("NOBODY", 3);
  bus.Dispatch("COUNT", 3);
  CHECK(total == 3);
  Log::SetSink(log);
}
