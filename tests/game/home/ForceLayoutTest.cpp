#include "game/home/decorating/ForceLayout.h"

#include <doctest/doctest.h>

using namespace larkmoor;

TEST_CASE("points push each other apart, a spring holds them, and a pinned one stays") {
  ForceLayout pair{.points = {{.position = {0, 0}}, {.position = {10, 0}}}, .damping = 1};
  pair.Calculate(1);
  CHECK(pair.points[1].velocity.x == doctest::Approx(39.604));
  CHECK(pair.points[0].velocity.x == doctest::Approx(-39.604));

  ForceLayout chain{.points = {{.position = {5, 5}, .pinned = true}, {.position = {205, 5}}}, .springs = {{0, 1, 50}}};
  int steps = 0;
  while (!chain.Calculate(0.02f)) REQUIRE(++steps < 2000);
  CHECK(chain.points[0].position == engine::Vec2{5, 5});
  CHECK(chain.points[1].position.x == doctest::Approx(55).epsilon(0.01));
  CHECK(chain.Nearest({40, 0}).value() == 1);
  CHECK(chain.GetBoundingBox().Contains(chain.points[1].position));
}
