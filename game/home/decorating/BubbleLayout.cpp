#include "game/home/decorating/BubbleLayout.h"

#include <algorithm>

#include "game/home/decorating/ForceLayout.h"

namespace larkmoor {
using namespace engine;
namespace {

// Those that overlap push each other aside, so that a crowd keeps its middle.
std::vector<Vec2> Spread(const std::vector<Vec2>& wanted, float diameter) {
  constexpr float Weight = 3, Push = 1.8e6f, Gap = 1, Step = 0.03f;
  constexpr int MostSteps = 50;
  ForceLayout crowd{.damping = 0.2f, .threshold = 0.1f};
  for (const Vec2 spot : wanted) crowd.points.push_back({.position = spot, .mass = Weight});
  crowd.customRepulsion = [&](ForceLayout::Point& a, ForceLayout::Point& b) {
    const Vec2 way = a.position - b.position;
    const float distance = way.Length();
    if (distance == 0 || distance >= diameter + Gap) return;
    const Vec2 force = way / distance * (Push / distance);
    a.ApplyForce(force);
    b.ApplyForce(-force);
  };
  for (int steps = 0; steps < MostSteps && !crowd.Calculate(Step);) ++steps;
  std::vector<Vec2> spots;
  for (const ForceLayout::Point& point : crowd.points) spots.push_back(point.position);
  return spots;
}

}  // namespace

std::vector<Vec2> LayOutBubbles(const std::vector<Vec2>& wanted, float diameter, Rect area) {
  constexpr float RingStep = 8;
  constexpr int SpotsOnRing = 24;
  const float radius = diameter / 2;
  std::vector<Vec2> placed;
  const auto within = [&](Vec2 spot) {
    return Vec2{std::max(area.x + radius, std::min(spot.x, area.Right() - radius)),
                std::max(area.y + radius, std::min(spot.y, area.Top() - radius))};
  };
  const auto isFree = [&](Vec2 spot) {
    return std::all_of(placed.begin(), placed.end(), [&](Vec2 other) { return (spot - other).Length() >= diameter; });
  };
  const auto nearestFree = [&](Vec2 from) {
    for (float reach = 0; reach < area.Size().Length(); reach += RingStep) {
      for (int i = 0; i < SpotsOnRing; ++i) {
        const float angle = 2 * Pi * float(i) / SpotsOnRing;
        const Vec2 spot = within(from + Vec2{std::cos(angle), std::sin(angle)} * reach);
        if (isFree(spot)) return spot;
      }
    }
    return from;  // the area is full
  };
  for (const Vec2 spot : Spread(wanted, diameter)) placed.push_back(nearestFree(within(spot)));
  return placed;
}

}  // namespace larkmoor
