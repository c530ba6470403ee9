#include "game/home/decorating/ForceLayout.h"

#include <algorithm>

namespace larkmoor {
using namespace engine;
namespace {

constexpr float Softening = 0.1f;  // keeps the push between near points finite
constexpr float PullToCenter = 0.4f, LeastReach = 2, Margin = 0.07f;

// Apart, or together if the force is below 0. Beside a pinned point the other one gets `besidePinned` times the force.
void Push(ForceLayout::Point& a, ForceLayout::Point& b, float forceOnEach, float besidePinned) {
  const Vec2 way = a.position - b.position;
  if (way == Vec2{}) return;
  const Vec2 force = way / way.Length() * forceOnEach * (a.pinned || b.pinned ? besidePinned : 1);
  if (!a.pinned) a.ApplyForce(force);
  if (!b.pinned) b.ApplyForce(force * -1);
}

}  // namespace

bool ForceLayout::Calculate(float seconds) {
  for (Point& a : points) {
    for (Point& b : points) {
      if (&a == &b) continue;
      const float distance = (a.position - b.position).Length() + Softening;
      customRepulsion ? customRepulsion(a, b) : Push(a, b, 2 * repulsion / distance, 0.5f);
    }
  }
  for (const Spring& spring : springs) {
    Point &a = points.at(spring.from), &b = points.at(spring.to);
    const float squeezed = spring.length - (a.position - b.position).Length();
    customSpring ? customSpring(a, b, spring) : Push(a, b, stiffness * squeezed / 2, 2);
  }
  float energy = 0;
  for (Point& point : points) {
    if (attractToCenter && !point.pinned) point.ApplyForce(point.position * (-stiffness * PullToCenter));
    point.velocity = (point.velocity + point.acceleration * seconds) * damping;
    point.acceleration = {};
    point.position += point.velocity * seconds;
    energy += point.mass * point.velocity.Length() * point.velocity.Length() / 2;
  }
  return energy < threshold;
}

std::optional<size_t> ForceLayout::Nearest(Vec2 position) const {
  if (points.empty()) return {};
  const auto distance = [&](const Point& point) { return (point.position - position).Length(); };
  return size_t(std::ranges::min_element(points, {}, distance) - points.begin());
}

Rect ForceLayout::GetBoundingBox() const {
  Vec2 least{-LeastReach, -LeastReach}, most{LeastReach, LeastReach};
  for (const Point& point : points) {
    least = {std::min(least.x, point.position.x), std::min(least.y, point.position.y)};
    most = {std::max(most.x, point.position.x), std::max(most.y, point.position.y)};
  }
  const Vec2 corner = least - (most - least) * Margin, size = (most - least) * (1 + 2 * Margin);
  return {corner.x, corner.y, size.x, size.y};
}

}  // namespace larkmoor
