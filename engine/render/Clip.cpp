#include "engine/render/Clip.h"

namespace engine {
namespace {

Vertex Between(const Vertex& a, const Vertex& b, float t) {
  Vertex result{Lerp(a.position, b.position, t), Lerp(a.uv, b.uv, t), a.color};
  if (a.color == b.color) return result;
  result.color = 0;
  for (int shift = 0; shift < 32; shift += 8)
    result.color |= uint32_t(Lerp(float(a.color >> shift & 255), float(b.color >> shift & 255), t) + 0.5f) << shift;
  return result;
}

void ClipUpright(std::span<const Vertex, 4> quad, const Rect& area, std::vector<Vertex>& result) {
  const Vertex &low = quad[0], &high = quad[2];
  const Vec2 a = low.position, b = high.position;
  // The diagonal's ends, moved to where the area cuts them, tell all four corners.
  const auto place = [](float at, float from, float to) { return (at - from) / (to - from); };
  const auto bound = [](float at, float low, float high) { return std::min(std::max(at, low), high); };
  const Vec2 from{bound(a.x, area.x, area.Right()), bound(a.y, area.y, area.Top())};
  const Vec2 to{bound(b.x, area.x, area.Right()), bound(b.y, area.y, area.Top())};
  if (from.x == to.x || from.y == to.y) return;
  const bool wide = quad[1].position.x == b.x;  // whether the first side runs along x
  const auto uv = [&](Vec2 at) {
    const float x = place(at.x, a.x, b.x), y = place(at.y, a.y, b.y);
    return wide ? low.uv + (quad[1].uv - low.uv) * x + (quad[3].uv - low.uv) * y
                : low.uv + (quad[3].uv - low.uv) * x + (quad[1].uv - low.uv) * y;
  };
  const Vec2 second = wide ? Vec2{to.x, from.y} : Vec2{from.x, to.y};
  const Vec2 fourth = wide ? Vec2{from.x, to.y} : Vec2{to.x, from.y};
  for (Vec2 corner : {from, second, to, fourth}) result.push_back({corner, uv(corner), low.color});
}

void ClipTriangle(const Vertex& a, const Vertex& b, const Vertex& c, const Rect& area, std::vector<Vertex>& result) {
  Vertex shape[8] = {a, b, c}, cut[8];
  int count = 3;
  const auto side = [&](auto inside) {  // how far a point is inside of one side
    int kept = 0;
    for (int i = 0; i < count; ++i) {
      const Vertex &from = shape[i], &to = shape[(i + 1) % count];
      const float here = inside(from.position), there = inside(to.position);
      if (here >= 0) cut[kept++] = from;
      if ((here > 0 && there < 0) || (here < 0 && there > 0)) cut[kept++] = Between(from, to, here / (here - there));
    }
    std::copy_n(cut, count = kept, shape);
  };
  side([&](Vec2 p) { return p.x - area.x; });
  side([&](Vec2 p) { return area.Right() - p.x; });
  side([&](Vec2 p) { return p.y - area.y; });
  side([&](Vec2 p) { return area.Top() - p.y; });
  for (int i = 1; i + 1 < count; i += 2)
    result.insert(result.end(), {shape[0], shape[i], shape[i + 1], shape[std::min(i + 2, count - 1)]});
}

}  // namespace

void ClipQuad(std::span<const Vertex, 4> quad, const Rect& area, std::vector<Vertex>& result) {
  const Vec2 a = quad[0].position, b = quad[1].position, c = quad[2].position, d = quad[3].position;
  const float left = std::min({a.x, b.x, c.x, d.x}), right = std::max({a.x, b.x, c.x, d.x});
  const float low = std::min({a.y, b.y, c.y, d.y}), high = std::max({a.y, b.y, c.y, d.y});
  if (right <= area.x || left >= area.Right() || high <= area.y || low >= area.Top()) return;
  if (left >= area.x && right <= area.Right() && low >= area.y && high <= area.Top()) {
    result.insert(result.end(), quad.begin(), quad.end());
    return;
  }
  const bool upright =
      (a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x) || (a.x == b.x && b.y == c.y && c.x == d.x && d.y == a.y);
  const bool even = quad[0].color == quad[1].color && quad[1].color == quad[2].color && quad[2].color == quad[3].color;
  if (upright && even) return ClipUpright(quad, area, result);
  ClipTriangle(quad[0], quad[1], quad[2], area, result);
  if (d != c) ClipTriangle(quad[0], quad[2], quad[3], area, result);
}

}  // namespace engine
