/*
 * Builds a small street map out of scene objects and checks the routes found on it, including
 * those that don't exist.
 */
#include <doctest/doctest.h>

#include "engine/ui/Canvas.h"
#include "game/hotel/actors/PointNodeParent.h"

using namespace larkmoor;

TEST_CASE("the way is the shortest one, and follows one-way streets") {
  World world;
  const auto path = SceneObject::Create("Path");
  SceneObject::Create("1", SceneObject::Create("OrderInLayer", path))->Add<Canvas>()->order = 10;
  // A point is an object named by its number, and its children name the points that it leads to.
  const auto point = [&](int id, Vec2 place, std::vector<int> neighbours) {
    const auto object = SceneObject::Create(std::to_string(id) + "_1", path);
    object->SetPosition(place);
    for (int next : neighbours) SceneObject::Create(std::to_string(next), object);
  };
  point(1, {0, 0}, {2, 3, 99});
  point(2, {10, 300}, {5});  // the fewest steps, and the nearest first one
  point(3, {350, 0}, {4});
  point(4, {380, 0}, {5});
  point(5, {400, 0}, {4});
  const PointNodeParent graph(path);

  using Way = std::vector<int>;
  // By 3 and 4 it is 350 + 30 + 20 = 400 long, by 2 nearly 800.
  CHECK(graph.GetPath(1, 5) == Way{1, 3, 4, 5});
  CHECK(graph.GetPath(5, 5) == Way{5});
  CHECK(graph.GetPath(5, 1).empty());
  CHECK(graph.GetPath(1, 99).empty());
  CHECK(graph.GetNodeByID(3)->orderInLayer == 10);
}
