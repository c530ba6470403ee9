#include "engine/render/Shape.h"

#include "engine/render/Clip.h"
#include "engine/render/Sprite.h"

namespace engine {
namespace {

// Where the texture's part goes within a sprite's rectangle. Both are in the image's own space.
struct Stretch {
  const Sprite& sprite;
  const Rect& rect;

  Vec2 Scale() const {
    return {sprite.size.x > 0 ? rect.width / sprite.size.x : 0, sprite.size.y > 0 ? rect.height / sprite.size.y : 0};
  }
  Rect Of(const Rect& part) const {
    const Vec2 k = Scale();
    return {rect.x + part.x * k.x, rect.y + part.y * k.y, part.width * k.x, part.height * k.y};
  }
};

void AddQuad(Shape& shape, const Affine& place, const Rect& r, const Rect& uv, uint32_t color) {
  if (r.width == 0 || r.height == 0) return;
  shape.vertices.insert(shape.vertices.end(), {{place.Apply({r.x, r.y}), {uv.x, uv.y}, color},
                                               {place.Apply({r.Right(), r.y}), {uv.Right(), uv.y}, color},
                                               {place.Apply({r.Right(), r.Top()}), {uv.Right(), uv.Top()}, color},
                                               {place.Apply({r.x, r.Top()}), {uv.x, uv.Top()}, color}});
}

Rect OpaqueOnCanvas(const Rect& local, const Affine& place, const Color& color) {
  const bool upright = (place.b == 0 && place.c == 0) || (place.a == 0 && place.d == 0);
  if (!upright || color.a < 1 || local.Empty()) return {};
  const Vec2 a = place.Apply(local.Min()), b = place.Apply({local.Right(), local.Top()});
  return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

// One direction of a nine-slice: borders keep their width as long as there is room for both.
struct Slices {
  float size, low, high;  // of the sprite
  float start, length;    // of the image
  float Room() const { return std::abs(length) / std::max(low + high, 1e-6f); }
  float Map(float at, float shrink) const {
    const float room = length < 0 ? -shrink : shrink;
    if (at <= low) return start + at * room;
    if (at >= size - high) return start + length - (size - at) * room;
    return start + low * room + (at - low) / (size - low - high) * (length - (low + high) * room);
  }
};

}  // namespace

uint32_t Premultiplied(const Color& color) {
  const float alpha = std::clamp(color.a, 0.f, 1.f) * 255;
  const auto part = [alpha](float channel) { return uint32_t(std::clamp(channel, 0.f, 1.f) * alpha + 0.5f); };
  return part(color.r) | part(color.g) << 8 | part(color.b) << 16 | uint32_t(alpha + 0.5f) << 24;
}

Shape Shape::Box(const Rect& rect, const Affine& place, const Color& color) {
  Shape shape;
  AddQuad(shape, place, rect, {}, Premultiplied(color));
  shape.opaque = OpaqueOnCanvas(rect, place, color);
  return shape;
}

Shape Shape::Plain(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color) {
  const Stretch stretch{sprite, rect};
  Shape shape;
  shape.texture = sprite.texture;
  AddQuad(shape, place, stretch.Of(sprite.trimmed), sprite.uv, Premultiplied(color));
  shape.opaque = OpaqueOnCanvas(stretch.Of(sprite.opaque), place, color);
  return shape;
}

Shape Shape::Sliced(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color, bool fillCentre) {
  const Border& border = sprite.border;
  if (border == Border{}) return Plain(sprite, rect, place, color);
  const Slices across{sprite.size.x, border.left, border.right, rect.x, rect.width};
  const Slices up{sprite.size.y, border.bottom, border.top, rect.y, rect.height};
  const float shrink = std::min({1.f, across.Room(), up.Room()});  // alike in both directions: round corners stay round
  const Rect& part = sprite.trimmed;
  const float xs[] = {part.x, std::clamp(border.left, part.x, part.Right()),
                      std::clamp(sprite.size.x - border.right, part.x, part.Right()), part.Right()};
  const float ys[] = {part.y, std::clamp(border.bottom, part.y, part.Top()),
                      std::clamp(sprite.size.y - border.top, part.y, part.Top()), part.Top()};
  const auto x = [&](float at) { return across.Map(at, shrink); };
  const auto y = [&](float at) { return up.Map(at, shrink); };
  const auto u = [&](float x) { return sprite.uv.x + (x - part.x) / part.width * sprite.uv.width; };
  const auto v = [&](float y) { return sprite.uv.y + (y - part.y) / part.height * sprite.uv.height; };

  Shape shape;
  shape.texture = sprite.texture;
  shape.vertices.reserve(36);
  const uint32_t packed = Premultiplied(color);
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      if (!fillCentre && row == 1 && column == 1) continue;
      const Vec2 low{x(xs[column]), y(ys[row])}, high{x(xs[column + 1]), y(ys[row + 1])};
      AddQuad(shape, place, {low.x, low.y, high.x - low.x, high.y - low.y},
              {u(xs[column]), v(ys[row]), u(xs[column + 1]) - u(xs[column]), v(ys[row + 1]) - v(ys[row])}, packed);
    }
  if (fillCentre && !sprite.opaque.Empty()) {
    const Vec2 low{x(sprite.opaque.x), y(sprite.opaque.y)}, high{x(sprite.opaque.Right()), y(sprite.opaque.Top())};
    shape.opaque = OpaqueOnCanvas({low.x, low.y, high.x - low.x, high.y - low.y}, place, color);
  }
  return shape;
}

Shape Shape::Tiled(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color) {
  Shape shape;
  shape.texture = sprite.texture;
  Vec2 tile = sprite.size;
  if (tile.x <= 0 || tile.y <= 0 || rect.Empty()) return shape;
  constexpr float most = 64;  // in each direction: a tiny sprite behind a whole screen is stretched instead
  tile = {std::max(tile.x, rect.width / most), std::max(tile.y, rect.height / most)};
  std::vector<Vertex> whole;
  const uint32_t packed = Premultiplied(color);
  for (float y = rect.y; y < rect.Top(); y += tile.y)
    for (float x = rect.x; x < rect.Right(); x += tile.x) {
      const Rect one{x, y, tile.x, tile.y};
      Shape cell;
      AddQuad(cell, {}, Stretch{sprite, one}.Of(sprite.trimmed), sprite.uv, packed);
      if (!cell.vertices.empty()) ClipQuad(std::span<const Vertex, 4>(cell.vertices), rect, shape.vertices);
    }
  for (Vertex& vertex : shape.vertices) vertex.position = place.Apply(vertex.position);
  const bool solid = sprite.opaque.width >= sprite.size.x && sprite.opaque.height >= sprite.size.y;
  if (solid) shape.opaque = OpaqueOnCanvas(rect, place, color);
  return shape;
}

Shape Shape::Filled(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color, const Fill& fill) {
  const float amount = std::clamp(fill.amount, 0.f, 1.f);
  if (amount == 1) return Plain(sprite, rect, place, color);
  Shape whole = Plain(sprite, rect, {}, color), shape;
  shape.texture = sprite.texture;
  if (amount == 0 || whole.vertices.empty()) return shape;
  const std::span<const Vertex, 4> quad(whole.vertices);

  if (fill.method == FillMethod::Horizontal || fill.method == FillMethod::Vertical) {
    Rect shown = rect;
    if (fill.method == FillMethod::Horizontal) {
      shown.width *= amount;
      if (fill.origin == FillOrigin::Right) shown.x = rect.Right() - shown.width;
    } else {
      shown.height *= amount;
      if (fill.origin == FillOrigin::Top) shown.y = rect.Top() - shown.height;
    }
    ClipQuad(quad, shown, shape.vertices);
    shape.opaque = OpaqueOnCanvas(shown.Cut(whole.opaque), place, color);
  } else {
    // A fan around a pivot, in a space where the image is a square from -1 to 1, so that half a turn from corner to
    // corner is half of any image.
    struct Turn {
      Vec2 pivot;
      float start, sweep;
    };  // degrees, against the clock
    constexpr Turn quarter[] = {{{-1, -1}, 0, 90}, {{-1, 1}, 270, 90}, {{1, 1}, 180, 90}, {{1, -1}, 90, 90}};
    constexpr Turn half[] = {{{0, -1}, 0, 180}, {{-1, 0}, 270, 180}, {{0, 1}, 180, 180}, {{1, 0}, 90, 180}};
    constexpr Turn full[] = {{{0, 0}, 270, 360}, {{0, 0}, 180, 360}, {{0, 0}, 90, 360}, {{0, 0}, 0, 360}};
    const Turn turn = (fill.method == FillMethod::Radial90    ? quarter
                       : fill.method == FillMethod::Radial180 ? half
                                                              : full)[size_t(fill.origin)];
    const float from = (fill.clockwise ? turn.start + turn.sweep * (1 - amount) : turn.start) * Pi / 180;
    const float to = from + turn.sweep * amount * Pi / 180;
    std::vector<float> angles{from, to};
    for (Vec2 corner : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{-1, -1}, Vec2{1, -1}}) {
      if (corner == turn.pivot) continue;
      float angle = std::atan2(corner.y - turn.pivot.y, corner.x - turn.pivot.x);
      while (angle < from) angle += 2 * Pi;
      if (angle < to) angles.push_back(angle);
    }
    std::sort(angles.begin(), angles.end());
    const auto vertex = [&](Vec2 square) {
      const Vec2 at = rect.Centre() + square * rect.Size() * 0.5f;
      const Vec2 k = at - quad[0].position, size = quad[2].position - quad[0].position;
      return Vertex{at,
                    {quad[0].uv.x + k.x / size.x * sprite.uv.width, quad[0].uv.y + k.y / size.y * sprite.uv.height},
                    quad[0].color};
    };
    const auto edge = [&](float angle) {
      const Vec2 way{std::cos(angle), std::sin(angle)};
      const auto reach = [](float at, float step) {
        return std::abs(step) < 1e-5f ? 1e9f : ((step > 0 ? 1 : -1) - at) / step;
      };
      return vertex(turn.pivot + way * std::min(reach(turn.pivot.x, way.x), reach(turn.pivot.y, way.y)));
    };
    const Rect part = Stretch{sprite, rect}.Of(sprite.trimmed);
    for (size_t i = 0; i + 1 < angles.size(); ++i) {
      const Vertex last = edge(angles[i + 1]);
      const Vertex triangle[4] = {vertex(turn.pivot), edge(angles[i]), last, last};
      ClipQuad(triangle, part, shape.vertices);
    }
  }
  for (Vertex& vertex : shape.vertices) vertex.position = place.Apply(vertex.position);
  return shape;
}

}  // namespace engine
