/*
 * Small value types for points, upright rectangles, colours and 2D transforms, with their
 * arithmetic. Affine maps points and rectangles, and a product of two transforms is again one, so
 * a chain of nested transforms folds into a single Affine and Inverse leads back through all of
 * it. Results are returned as new values; only the compound assignments of Vec2 change their
 * object.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

inline constexpr float Pi = 3.14159265358979f;

struct Vec2 {
  float x = 0, y = 0;

  friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  // Component by component, not a dot product: (2, 3) times (4, 5) is (8, 15).
  friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  friend constexpr Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
  friend constexpr Vec2 operator*(float k, Vec2 a) { return a * k; }
  friend constexpr Vec2 operator/(Vec2 a, float k) { return {a.x / k, a.y / k}; }
  constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  friend constexpr bool operator==(Vec2, Vec2) = default;

  float Length() const { return std::hypot(x, y); }
};

// The share t isn't clamped: from 10 to 20, a t of 1.5 gives 25.
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }

// An upright rectangle; y grows upwards, so (x, y) is the lower left corner.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  friend constexpr bool operator==(const Rect&, const Rect&) = default;
  constexpr float Right() const { return x + width; }
  constexpr float Top() const { return y + height; }
  constexpr Vec2 Min() const { return {x, y}; }
  constexpr Vec2 Size() const { return {width, height}; }
  constexpr Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
  constexpr bool Empty() const { return width <= 0 || height <= 0; }
  // The right and top edges are outside, so a point on the border between two adjoining rectangles
  // belongs to one of them only.
  constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
  // Here shared edges count as inside, so a rectangle contains itself.
  constexpr bool Contains(const Rect& r) const {
    return r.x >= x && r.y >= y && r.Right() <= Right() && r.Top() <= Top();
  }
  constexpr bool Overlaps(const Rect& r) const { return r.x < Right() && x < r.Right() && r.y < Top() && y < r.Top(); }
  // The common part. Without one the size is 0, never negative: a span from 0 to 10 cut with one
  // from 20 to 30 starts at 20 and has width 0.
  constexpr Rect Cut(const Rect& r) const {
    float left = std::max(x, r.x), low = std::max(y, r.y);
    return {left, low, std::max(0.f, std::min(Right(), r.Right()) - left),
            std::max(0.f, std::min(Top(), r.Top()) - low)};
  }
};

// Not premultiplied; each channel from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  friend constexpr bool operator==(const Color&, const Color&) = default;
  friend constexpr Color operator*(const Color& c, const Color& d) {
    return {c.r * d.r, c.g * d.g, c.b * d.b, c.a * d.a};
  }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  // Alpha must be written out, as it is the lowest byte: 0xFF800033 gives red 1, green 128 / 255,
  // blue 0 and alpha 0.2.
  static constexpr Color Hex(uint32_t rrggbbaa) {
    return {(rrggbbaa >> 24 & 255) / 255.f, (rrggbbaa >> 16 & 255) / 255.f, (rrggbbaa >> 8 & 255) / 255.f,
            (rrggbbaa & 255) / 255.f};
  }
};

inline Color Lerp(const Color& a, const Color& b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// A 2D transform: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  friend constexpr bool operator==(const Affine&, const Affine&) = default;
  constexpr Vec2 Apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  constexpr Vec2 Turn(Vec2 v) const { return {a * v.x + c * v.y, b * v.x + d * v.y}; }  // without the shift
  // The upright rectangle around a transformed one.
  Rect Bounds(const Rect& r) const {
    // The centre stays the centre, and the absolute factors add up how far the corners reach, so
    // they needn't be transformed one by one. A 4 by 2 rectangle turned by 90 degrees (a 0, b 1, c
    // -1, d 0) becomes 2 wide and 4 high.
    const Vec2 centre = Apply(r.Centre());
    const float width = std::abs(a) * r.width + std::abs(c) * r.height;
    const float height = std::abs(b) * r.width + std::abs(d) * r.height;
    return {centre.x - width / 2, centre.y - height / 2, width, height};
  }
  // The factor by which areas grow; negative if the transform mirrors.
  constexpr float Determinant() const { return a * d - b * c; }
  constexpr Vec2 Shift() const { return {tx, ty}; }

  // First `inner`, then `outer`.
  friend constexpr Affine operator*(const Affine& outer, const Affine& inner) {
    return {outer.a * inner.a + outer.c * inner.b,
            outer.b * inner.a + outer.d * inner.b,
            outer.a * inner.c + outer.c * inner.d,
            outer.b * inner.c + outer.d * inner.d,
            outer.a * inner.tx + outer.c * inner.ty + outer.tx,
            outer.b * inner.tx + outer.d * inner.ty + outer.ty};
  }

  // The way back. A flattened transform (scale 0) has none; everything then maps to the origin.
  constexpr Affine Inverse() const {
    float det = Determinant();
    // Tested before the division below. Only an exact 0 counts as flat.
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    float k = 1 / det;
    // The shift is turned and scaled back too, not just negated. With scale 2 and tx 6, det is 4,
    // the new a is 0.5 and the new tx is -12 / 4 = -3, so 10 goes back to 2.
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
  }

  static Affine Of(Vec2 shift, float degrees, Vec2 scale) {
    // Skipping sine and cosine keeps b and c at 0 without a turn.
    if (degrees == 0) return {scale.x, 0, 0, scale.y, shift.x, shift.y};
    float radians = degrees * (Pi / 180), cosine = std::cos(radians), sine = std::sin(radians);
    // Scales first, then turns counter-clockwise, then shifts: scale (2, 1), 90 degrees and shift
    // (5, 0) take (1, 0) to about (5, 2).
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, shift.x, shift.y};
  }
};

}  // namespace engine
