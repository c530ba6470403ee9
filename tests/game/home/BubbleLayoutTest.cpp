#include "game/home/decorating/BubbleLayout.h"

#include <doctest/doctest.h>

using namespace engine;
using larkmoor::LayOutBubbles;

namespace {

constexpr float Diameter = 124;
constexpr Rect Area{-557, -265, 1114, 540};

}  // namespace

TEST_CASE("bubbles that have room stay where they are") {
  const std::vector<Vec2> wanted{{0, 0}, {130, 0}, {-300, 150}};
  CHECK(LayOutBubbles(wanted, Diameter, Area) == wanted);
}

TEST_CASE("two that overlap make room for each other") {
  const std::vector<Vec2> placed = LayOutBubbles({{-20, 0}, {20, 0}}, Diameter, Area);
  CHECK(placed[0].x + placed[1].x == doctest::Approx(0).epsilon(1));
  CHECK(placed[1].x - placed[0].x >= Diameter);
  CHECK(placed[1].x < Diameter);
}

TEST_CASE("a crowd of bubbles on one spot spreads out within the area") {
  for (const Vec2 spot : {Vec2{0, 0}, Vec2{667, 375}, Vec2{-2000, 10}}) {
    const std::vector<Vec2> placed = LayOutBubbles(std::vector(16, spot), Diameter, Area);
    for (size_t i = 0; i < placed.size(); ++i) {
      CHECK(Area.Contains(Rect{placed[i].x - Diameter / 2, placed[i].y - Diameter / 2, Diameter, Diameter}));
      for (size_t j = 0; j < i; ++j) CHECK((placed[i] - placed[j]).Length() >= Diameter);
    }
  }
}
