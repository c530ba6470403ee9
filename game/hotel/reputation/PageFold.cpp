#include "game/hotel/reputation/PageFold.h"

namespace larkmoor {
namespace {

using engine::Pi;

constexpr float MostSlant = 0.36f, MostRadius = 46, LeastRadius = 0.01f, Endless = 1e6f;
constexpr float Darkest = 0.7f;  // where the paper stands upright
constexpr int StripsOfRoll = 16;

// What is left of a convex shape where `inside` isn't negative.
template <class Inside>
std::vector<Vec2> Cut(const std::vector<Vec2>& shape, Inside inside) {
  std::vector<Vec2> kept;
  for (size_t i = 0; i < shape.size(); ++i) {
    const Vec2 from = shape[i], to = shape[(i + 1) % shape.size()];
    const float here = inside(from), there = inside(to);
    if (here >= 0) kept.push_back(from);
    if (here * there < 0) kept.push_back(Lerp(from, to, here / (here - there)));
  }
  return kept;
}

}  // namespace

// The line leans away from the spine, so the sheet never tears off.
PageFold::PageFold(Vec2 size, float turned) : size_(size), foot_{size.x * (1 - turned), 0} {
  const float lifted = std::sin(Pi * turned), slant = MostSlant * lifted;
  across_ = {std::cos(slant), -std::sin(slant)};
  radius_ = std::max(MostRadius * lifted, LeastRadius);
}

float PageFold::Beyond(Vec2 point) const { return (point.x - foot_.x) * across_.x + point.y * across_.y; }

std::vector<Vec2> PageFold::Between(float from, float to) const {
  const auto rest = Cut({{0, 0}, {size_.x, 0}, size_, {0, size_.y}}, [&](Vec2 point) { return Beyond(point) - from; });
  return Cut(rest, [&](Vec2 point) { return to - Beyond(point); });
}

PageFold::Corner PageFold::Bent(Vec2 point) const {
  const float beyond = std::max(Beyond(point), 0.f), angle = std::min(beyond / radius_, Pi);
  const float seenBeyond = radius_ * std::sin(angle) - (beyond - angle * radius_);
  return {point, point + across_ * (seenBeyond - beyond), engine::Lerp(Darkest, 1, std::abs(std::cos(angle)))};
}

std::vector<PageFold::Strip> PageFold::Strips() const {
  std::vector<Strip> strips;
  const float step = Pi * radius_ / StripsOfRoll;
  for (int i = -1; i <= StripsOfRoll; ++i) {
    Strip strip{.back = i >= StripsOfRoll / 2};
    for (Vec2 point : Between(i < 0 ? -Endless : step * float(i), i == StripsOfRoll ? Endless : step * float(i + 1)))
      strip.corners.push_back(Bent(point));
    if (strip.corners.size() > 2) strips.push_back(std::move(strip));
  }
  return strips;
}

std::vector<PageFold::Corner> PageFold::Shade() const {
  const float reach = 3 * radius_;
  std::vector<Corner> corners;
  for (Vec2 point : Between(0, reach)) corners.push_back({point, point, engine::Lerp(0.5f, 1, Beyond(point) / reach)});
  return corners;
}

}  // namespace larkmoor
