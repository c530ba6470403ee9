#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "engine/types/Record.h"

namespace engine {

class Texture;
struct Sprite;

struct Vertex {
  Vec2 position;  // canvas units
  Vec2 uv;
  uint32_t color;  // see Premultiplied
};
uint32_t Premultiplied(const Color& color);

ENUM(FillMethod, Horizontal, Vertical, Radial90, Radial180, Radial360)
// Horizontal starts Left or Right, Vertical Bottom or Top. Radial180 and Radial360 start at the middle of that side,
// Radial90 turns about the corner that follows it clockwise.
ENUM(FillOrigin, Bottom, Left, Top, Right)

// How much of a sprite shows: progress bars and cool-downs.
struct Fill {
  FillMethod method = FillMethod::Horizontal;
  FillOrigin origin = FillOrigin::Left;
  float amount = 1;
  bool clockwise = true;
};

// What one image draws, ready in canvas units. Build it when something changes and add it to every frame's list.
struct Shape {
  std::shared_ptr<Texture> texture;  // none: plain colour
  std::vector<Vertex> vertices;      // four for each quad, in turn around it; a triangle repeats its last
  Rect opaque;                       // what it hides of everything behind it

  // `rect` is the image in its own space and `place` its transform to the canvas.
  static Shape Plain(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color = {});
  static Shape Sliced(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color = {},
                      bool fillCentre = true);
  static Shape Tiled(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color = {});
  static Shape Filled(const Sprite& sprite, const Rect& rect, const Affine& place, const Color& color,
                      const Fill& fill);
  static Shape Box(const Rect& rect, const Affine& place, const Color& color);
};

}  // namespace engine
