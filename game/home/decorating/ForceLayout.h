#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/core/Math.h"

namespace larkmoor {

// Points that push each other away and springs that hold them together, moved step by step until they have settled.
// For a handful: a step looks at every pair. It doesn't promise that nothing overlaps; LayOutBubbles does.
//
//   ForceLayout layout{.points = {{.position = a}, {.position = b}}, .springs = {{0, 1, 120}}};
//   while (!layout.Calculate(0.02f)) Draw(layout.points);
struct ForceLayout {
  struct Point {
    engine::Vec2 position{};
    float mass = 1;
    bool pinned = false;
    engine::Vec2 velocity{}, acceleration{};

    void ApplyForce(engine::Vec2 force) { acceleration += force / mass; }
  };
  struct Spring {
    size_t from, to;  // among the points
    float length = 1;
  };

  std::vector<Point> points{};
  std::vector<Spring> springs{};
  float stiffness = 80, repulsion = 100;
  float damping = 0.5f;     // the share of its speed that a point keeps in a step
  float threshold = 0.01f;  // with less energy than this it has settled
  bool attractToCenter = false;
  // In place of the usual laws. The first hears of each pair both ways round.
  std::function<void(Point&, Point&)> customRepulsion{};
  std::function<void(Point&, Point&, const Spring&)> customSpring{};

  bool Calculate(float seconds);  // one step; true if it has settled
  std::optional<size_t> Nearest(engine::Vec2 position) const;
  engine::Rect GetBoundingBox() const;  // around all points and the origin, with a margin
};

}  // namespace larkmoor
