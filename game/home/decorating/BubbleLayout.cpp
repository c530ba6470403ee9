#include "game/home/decorating/BubbleLayout.h"

#include <algorithm>

namespace larkmoor {
using namespace engine;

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
  for (const Vec2 spot : wanted) placed.push_back(nearestFree(within(spot)));
  return placed;
}

}  // namespace larkmoor
