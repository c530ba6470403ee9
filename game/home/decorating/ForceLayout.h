#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace larkmoor {

struct Vec3 {
  float x = 0, y = 0, z = 0;

  friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
  friend constexpr Vec3 operator/(Vec3 a, float k) { return {a.x / k, a.y / k, a.z / k}; }
  constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  friend constexpr bool operator==(Vec3, Vec3) = default;

  float Length() const { return std::hypot(x, y, z); }
};

// Points that push each other away and springs that hold them together, moved step by step until they have settled.
// For a handful: a step looks at every pair. It doesn't promise that nothing overlaps; LayOutBubbles does.
//
//   ForceLayout layout{.points = {{.position = a}, {.position = b}}, .springs = {{0, 1, 120}}};
//   while (!layout.Calculate(0.02f)) Draw(layout.points);
template <class Vector>
struct ForceLayoutIn {
  struct Point {
    Vector position{};
    float mass = 1;
    bool pinned = false;
    std::string label{};
    Vector velocity{}, acceleration{};

    void ApplyForce(Vector force) { acceleration += force / mass; }
  };
  struct Spring {
    size_t from, to;  // among the points
    float length = 1;
  };
  struct Box {
    Vector least, most;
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
  std::optional<size_t> Nearest(Vector position) const;
  Box GetBoundingBox() const;  // around all points and the origin, with a margin

  // --- The points and springs as a graph, between steps
  std::optional<size_t> Find(std::string_view label) const;                    // the latest of that name
  bool Connect(std::string_view from, std::string_view to, float length = 1);  // false if there is no such point
  void Filter(const std::function<bool(const Point&)>& stays);                 // a point's springs go with it
  void Merge(ForceLayoutIn other);                                             // puts its points beside these
};

using ForceLayout = ForceLayoutIn<engine::Vec2>;
using ForceLayout3D = ForceLayoutIn<Vec3>;

}  // namespace larkmoor
