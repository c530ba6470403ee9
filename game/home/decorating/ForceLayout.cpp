/*
 * Settles a small cloud of points by simulated forces, in two or three dimensions. A step first
 * sums the pushes between points and the forces of the springs into accelerations, and moves the
 * points afterwards, so that the usual forces of a step all come from the same positions. Springs
 * know their points by index, so whatever drops or adds points has to renumber springs too.
 */
#include "game/home/decorating/ForceLayout.h"

#include <algorithm>

namespace larkmoor {
using namespace engine;
namespace {

constexpr float Softening = 0.1f;  // keeps the push between near points finite
constexpr float PullToCenter = 0.4f, LeastReach = 2, Margin = 0.07f;

// Apart, or together if the force is below 0. Beside a pinned point the other one gets `besidePinned` times the force.
template <class Point>
void Push(Point& a, Point& b, float forceOnEach, float besidePinned) {
  const auto way = a.position - b.position;
  // Two points in the same spot have no direction to part in, and dividing by 0 would turn their
  // positions into NaN.
  if (way.Length() == 0) return;
  const auto force = way / way.Length() * forceOnEach * (a.pinned || b.pinned ? besidePinned : 1);
  if (!a.pinned) a.ApplyForce(force);
  if (!b.pinned) b.ApplyForce(force * -1);
}

template <class Pick>
Vec2 Each(Vec2 a, Vec2 b, Pick pick) {
  return {pick(a.x, b.x), pick(a.y, b.y)};
}
template <class Pick>
Vec3 Each(Vec3 a, Vec3 b, Pick pick) {
  return {pick(a.x, b.x), pick(a.y, b.y), pick(a.z, b.z)};
}

}  // namespace

template <class Vector>
bool ForceLayoutIn<Vector>::Calculate(float seconds) {
  for (Point& a : points) {
    for (Point& b : points) {
      if (&a == &b) continue;
      const float distance = (a.position - b.position).Length() + Softening;
      // The loops meet a pair twice, as a, b and as b, a. So a free point gets 4 * repulsion /
      // distance from another free one, and half of that from a pinned one.
      customRepulsion ? customRepulsion(a, b) : Push(a, b, 2 * repulsion / distance, 0.5f);
    }
  }
  for (const Spring& spring : springs) {
    Point &a = points.at(spring.from), &b = points.at(spring.to);
    // Above 0 the ends are pushed apart, below 0 drawn together. With stiffness 80, length 120 and
    // a distance of 100 it is 20: two free ends get 800 each, a free end beside a pinned one gets
    // 1600.
    const float squeezed = spring.length - (a.position - b.position).Length();
    customSpring ? customSpring(a, b, spring) : Push(a, b, stiffness * squeezed / 2, 2);
  }
  float energy = 0;
  for (Point& point : points) {
    if (attractToCenter && !point.pinned) point.ApplyForce(point.position * (-stiffness * PullToCenter));
    point.velocity = (point.velocity + point.acceleration * seconds) * damping;
    // Forces count for one step; left here they would pile up from step to step.
    point.acceleration = {};
    point.position += point.velocity * seconds;
    energy += point.mass * point.velocity.Length() * point.velocity.Length() / 2;
  }
  return energy < threshold;
}

template <class Vector>
std::optional<size_t> ForceLayoutIn<Vector>::Nearest(Vector position) const {
  if (points.empty()) return {};
  const auto distance = [&](const Point& point) { return (point.position - position).Length(); };
  return size_t(std::ranges::min_element(points, {}, distance) - points.begin());
}

template <class Vector>
auto ForceLayoutIn<Vector>::GetBoundingBox() const -> Box {
  const auto smaller = [](float a, float b) { return std::min(a, b); };
  const auto larger = [](float a, float b) { return std::max(a, b); };
  // Starting from 2 either way, the box has a size even without points. A single point at x = 10
  // gives -2 to 10, and 7 % of that 12 on both sides makes it -2.84 to 10.84.
  Box box{Each(Vector{}, Vector{}, [](float, float) { return -LeastReach; }),
          Each(Vector{}, Vector{}, [](float, float) { return LeastReach; })};
  for (const Point& point : points)
    box = {Each(box.least, point.position, smaller), Each(box.most, point.position, larger)};
  const Vector margin = (box.most - box.least) * Margin;
  return {box.least - margin, box.most + margin};
}

template <class Vector>
std::optional<size_t> ForceLayoutIn<Vector>::Find(std::string_view label) const {
  for (size_t i = points.size(); i-- > 0;) {
    if (points[i].label == label) return i;
  }
  return {};
}

template <class Vector>
bool ForceLayoutIn<Vector>::Connect(std::string_view from, std::string_view to, float length) {
  const auto first = Find(from), second = Find(to);
  if (first && second) springs.push_back({*first, *second, length});
  return first && second;
}

template <class Vector>
void ForceLayoutIn<Vector>::Filter(const std::function<bool(const Point&)>& stays) {
  std::vector<std::optional<size_t>> places;  // by the former ones
  std::vector<Point> left;
  // If the middle one of three points goes, places holds 0, none, 1, and a spring from 0 to 2
  // becomes one from 0 to 1.
  for (Point& point : points) {
    places.push_back(stays(point) ? std::optional(left.size()) : std::nullopt);
    if (places.back()) left.push_back(std::move(point));
  }
  points = std::move(left);
  // Has to come before the renumbering, which reads both places of a spring without asking whether
  // they are there.
  std::erase_if(springs, [&](const Spring& spring) { return !places[spring.from] || !places[spring.to]; });
  for (Spring& spring : springs) spring = {*places[spring.from], *places[spring.to], spring.length};
}

template <class Vector>
void ForceLayoutIn<Vector>::Merge(ForceLayoutIn other) {
  // Taken before the insert, for this is the index that the other's first point gets, and its
  // springs shift by as much.
  const size_t before = points.size();
  points.insert(points.end(), other.points.begin(), other.points.end());
  for (const Spring& spring : other.springs)
    springs.push_back({before + spring.from, before + spring.to, spring.length});
}

// The bodies above can't be seen from other sources, so a further vector type needs a line here
// and its own Each.
template struct ForceLayoutIn<Vec2>;
template struct ForceLayoutIn<Vec3>;

}  // namespace larkmoor
