/*
 * Checks the geometry that shapes are made of, without drawing anything: atlas parsing, nine
 * slices, partial fills and tiling. Sprites come from a small atlas text with blank pages or
 * directly from blank bitmaps, as only their sizes matter. Area and Middle boil a shape's vertices
 * down to a few numbers that can be worked out by hand.
 */
#include "engine/render/Shape.h"

#include <doctest/doctest.h>

#include "engine/render/Bitmap.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"

using namespace engine;

namespace {

// Adds up the signed areas of the quads, four vertices at a time, and drops the sign at the end.
// Overlapping quads count twice, so a right total also speaks against overlaps. A quad folded into
// a triangle counts correctly.
float Area(const Shape& shape) {
  float twice = 0;
  for (size_t i = 0; i < shape.vertices.size(); i += 4)
    for (size_t k = 0; k < 4; ++k) {
      const Vec2 a = shape.vertices[i + k].position, b = shape.vertices[i + (k + 1) % 4].position;
      twice += a.x * b.y - b.x * a.y;
    }
  return std::abs(twice) / 2;
}

// Gives the middle of the box around all vertices, not the centre of gravity: a triangle that is
// half of a rectangle has the same middle as the whole rectangle.
Vec2 Middle(const Shape& shape) {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (const Vertex& vertex : shape.vertices) {
    low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
    high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
  }
  return (low + high) / 2;
}

const char* atlasText = R"(atlas icons scale 2   # pixels per canvas unit
page icons.png
sprite coin   rect 10 20 60 40  size 100 80  offset 20 10  border 0 0 0 0  opaque 20 30 40 20
sprite panel  rect 0 0 100 100  size 100 100  offset 0 0  border 20 20 20 20  opaque 10 10 80 80
)";

std::string Page(std::string_view) { return Bitmap(200, 100).Png(); }

}  // namespace

TEST_CASE("An atlas file tells where each sprite lies, with y upwards") {
  const auto atlas = SpriteAtlas::Parse(atlasText, Page);
  REQUIRE(atlas);
  const SpritePtr coin = atlas->Find("coin");
  REQUIRE(coin);
  CHECK(coin->size == Vec2{50, 40});
  // The file counts pixels from the top, and scale 2 halves them. The trimmed part starts (80 - 10
  // - 40) / 2 = 15 above the sprite's lower edge.
  CHECK(coin->trimmed == Rect{10, 15, 30, 20});
  // The opaque rect is given on the page, not in the sprite: x is (20 - 10 + 20) / 2 = 15, after
  // taking off the rect's x and adding the offset.
  CHECK(coin->opaque == Rect{15, 20, 20, 10});
  CHECK(coin->uv.x == doctest::Approx(0.05f));
  // The rect ends at row 60 of the page's 100, so its lower edge is 1 - 0.6 = 0.4.
  CHECK(coin->uv.y == doctest::Approx(0.4f));
  CHECK(coin->uv.Top() == doctest::Approx(0.8f));
  CHECK(!atlas->Find("coins"));
  // One rect that can't be read leaves no atlas at all, rather than one with a sprite missing.
  CHECK(!SpriteAtlas::Parse("atlas icons scale 2\npage icons.png\nsprite coin  rect 10 twenty\n", Page));
  CHECK(SpriteAtlas::Parse("atlas a scale 1\npage gone.png\nsprite coin  rect 1 1 2 2\n", [](auto) { return ""; })
            ->Sprites()
            .empty());
}

TEST_CASE("Nine slices keep their borders, or shrink them alike where there is no room") {
  const SpritePtr panel = SpriteAtlas::Parse(atlasText, Page)->Find("panel");
  // Borders of 20 pixels are 10 units at scale 2. A width of 10 has room for only half of the 10 +
  // 10, so all borders shrink to 5, top and bottom too, and the opaque inset goes from 5 to 2.5.
  struct Case {
    Rect rect;
    float firstColumn;
    Rect opaque;
  } cases[] = {
      {{0, 0, 300, 80}, 10, {5, 5, 290, 70}},
      {{100, 50, 10, 80}, 5, {102.5f, 52.5f, 5, 75}},
  };
  for (const Case& c : cases) {
    const Shape shape = Shape::Sliced(*panel, c.rect, {});
    // In the narrow case the middle column has no width, which still leaves 2 * 3 quads of four
    // vertices.
    REQUIRE(shape.vertices.size() >= 24);
    CHECK(shape.vertices[1].position.x - c.rect.x == doctest::Approx(c.firstColumn));
    CHECK(Area(shape) == doctest::Approx(c.rect.width * c.rect.height));
    CHECK(shape.opaque.x == doctest::Approx(c.opaque.x));
    CHECK(shape.opaque.width == doctest::Approx(c.opaque.width));
    CHECK(shape.opaque.height == doctest::Approx(c.opaque.height));
  }
  // Opaque areas are used to skip what lies behind, so a turned or slightly clear shape must not
  // claim one.
  CHECK(Shape::Sliced(*panel, {0, 0, 300, 80}, Affine::Of({}, 10, {1, 1})).opaque.Empty());
  CHECK(Shape::Sliced(*panel, {0, 0, 300, 80}, {}, {1, 1, 1, 0.9f}).opaque.Empty());
}

TEST_CASE("A filled sprite shows its share, from the right side") {
  const SpritePtr sprite = Sprite::Whole(Texture::From(Bitmap(10, 10)));
  const Rect rect{0, 0, 100, 60};
  // The share is checked by area and the side by the middle of the surrounding box. A quarter of a
  // full turn from the top, clockwise, is the upper right quarter of 100 by 60, with its middle at
  // 75, 45.
  struct Case {
    Fill fill;
    float share;
    Vec2 middle;
  } cases[] = {
      {{FillMethod::Horizontal, FillOrigin::Left, 0.25f}, 0.25f, {12.5f, 30}},
      {{FillMethod::Horizontal, FillOrigin::Right, 0.25f}, 0.25f, {87.5f, 30}},
      {{FillMethod::Vertical, FillOrigin::Top, 0.5f}, 0.5f, {50, 45}},
      {{FillMethod::Radial90, FillOrigin::Bottom, 0.5f, true}, 0.5f, {50, 30}},
      {{FillMethod::Radial180, FillOrigin::Bottom, 0.5f, true}, 0.5f, {25, 30}},
      {{FillMethod::Radial180, FillOrigin::Bottom, 0.5f, false}, 0.5f, {75, 30}},
      {{FillMethod::Radial360, FillOrigin::Top, 0.25f, true}, 0.25f, {75, 45}},
      {{FillMethod::Radial360, FillOrigin::Top, 0.25f, false}, 0.25f, {25, 45}},
      {{FillMethod::Radial360, FillOrigin::Top, 0.75f, true}, 0.75f, {50, 30}},
      {{FillMethod::Radial360, FillOrigin::Top, 0, true}, 0, {}},
      {{FillMethod::Radial360, FillOrigin::Top, 1, true}, 1, {50, 30}},
  };
  for (const Case& c : cases) {
    const Shape shape = Shape::Filled(*sprite, rect, {}, {}, c.fill);
    CAPTURE(int(c.fill.method));
    CAPTURE(int(c.fill.origin));
    CAPTURE(c.fill.clockwise);
    CHECK(Area(shape) == doctest::Approx(c.share * 6000));
    // Without any area there is no middle to compare.
    if (c.share == 0) continue;
    CHECK(Middle(shape).x == doctest::Approx(c.middle.x));
    CHECK(Middle(shape).y == doctest::Approx(c.middle.y));
  }
}

TEST_CASE("Tiles fill their room and no more") {
  const SpritePtr sprite = Sprite::Whole(Texture::From(Bitmap(30, 20)));
  // Neither 100 nor 50 is a multiple of the tile, so the last column and row must be cut, not
  // squeezed in or left out.
  CHECK(Area(Shape::Tiled(*sprite, {5, 5, 100, 50}, {})) == doctest::Approx(5000));
  // Single pixels would need about a million quads to cover the canvas, so the count has to be
  // limited, here to 65 by 65 quads.
  CHECK(Shape::Tiled(*Sprite::Whole(Texture::From(Bitmap(1, 1))), {0, 0, 1334, 750}, {}).vertices.size() <=
        65 * 65 * 4);
}
