/*
 * Runs small layouts of repelling points and springs until they come to rest, on a plane and in
 * space, and checks where the points end up. The spatial test also uses a layout as a labelled
 * graph, whose springs name their points by index and so must follow when points are added or
 * removed.
 */
#include "game/home/decorating/ForceLayout.h"

#include <doctest/doctest.h>

using namespace larkmoor;

TEST_CASE("points push each other apart, a spring holds them, and a pinned one stays") {
  ForceLayout pair{.points = {{.position = {0, 0}}, {.position = {10, 0}}}, .damping = 1};
  pair.Calculate(1);
  CHECK(pair.points[1].velocity.x == doctest::Approx(39.604));
  CHECK(pair.points[0].velocity.x == doctest::Approx(-39.604));

  ForceLayout chain{.points = {{.position = {5, 5}, .pinned = true}, {.position = {205, 5}}}, .springs = {{0, 1, 50}}};
  // Calculate answers true once the layout is at rest; the step limit turns one that never settles
  // into a failure instead of a hang.
  int steps = 0;
  while (!chain.Calculate(0.02f)) REQUIRE(++steps < 2000);
  CHECK(chain.points[0].position == engine::Vec2{5, 5});
  // The pinned end at 5 plus the spring's length of 50 gives 55.
  CHECK(chain.points[1].position.x == doctest::Approx(55).epsilon(0.01));
  CHECK(chain.Nearest({40, 0}).value() == 1);
  CHECK(chain.GetBoundingBox().most.x > chain.points[1].position.x);
}

TEST_CASE("a layout in space is a graph that can be joined and thinned out") {
  ForceLayout3D graph{.points = {{.position = {0, 0, 5}, .label = "a"}, {.label = "b"}}};
  CHECK(graph.Connect("a", "b", 2));
  CHECK_FALSE(graph.Connect("a", "c"));
  graph.Merge({.points = {{.position = {9, 9, 9}, .label = "c"}}});
  graph.Merge(graph);
  CHECK(graph.Connect("c", "b", 3));
  CHECK(graph.springs.size() == 3);

  int gone = 0;
  // In a b c a b c, the first b gets gone++ as 0 and is dropped, the second gets 1 and stays. The
  // copied spring from 3 to 4 must then run from 2 to 3.
  graph.Filter([&](const auto& point) { return point.label != "b" || gone++; });  // the first b
  REQUIRE(graph.springs.size() == 2);
  CHECK(graph.points[graph.springs[0].from].label == "a");
  CHECK(graph.points[graph.springs[0].to].label == "b");

  ForceLayout3D pair{.points = {{.position = {0, 0, 0}, .pinned = true}, {.position = {0, 0, 9}}},
                     .springs = {{0, 1, 50}}};
  int steps = 0;
  while (!pair.Calculate(0.02f)) REQUIRE(++steps < 2000);
  CHECK(pair.points[1].position.z == doctest::Approx(50).epsilon(0.05));
}
