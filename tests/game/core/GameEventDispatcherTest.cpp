/*
 * Checks that Dispatch calls listeners on the spot, and goes on when one of them throws or removes
 * another.
 */
#include "game/core/GameEventDispatcher.h"

#include <doctest/doctest.h>

using namespace larkmoor;

namespace {

constexpr GameEvent<int> Counted{"COUNTED"};
int total = 0;
void AddUp(int by) { total += by; }

}  // namespace

TEST_CASE("a dispatch calls all listeners of its key at once, free functions too, whatever one of them does") {
  World world;
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  auto& bus = GameEventDispatcher::Instance();
  bus.AddListener(Counted, [&](int) {
    // Takes off one AddUp per dispatch before its turn: of two, one adds 3 in the first dispatch
    // and none in the second.
    bus.RemoveListener(Counted, &AddUp);
    throw std::runtime_error("failed");
  });
  bus.AddListener(Counted, &AddUp);
  bus.AddListener(Counted, &AddUp);
  bus.Dispatch(Counted, 3);
  CHECK(total == 3);
  bus.Dispatch(GameEvent<int>{"NOBODY"}, 3);
  bus.Dispatch(Counted, 3);
  CHECK(total == 3);
  Log::SetSink(log);
}
