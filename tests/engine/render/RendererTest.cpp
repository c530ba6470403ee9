/*
 * Draws lists of shapes without a window and compares the pixels with computed colours or with a
 * second way of drawing. A test fills a DrawList and hands it to Show, which may redraw only what
 * changed and whose result comes from Picture, or to Draw, which fills a RenderTarget that is read
 * back. LastEffort tells how much work Show did, so the tests can also prove that something was
 * skipped. Random scenes use fixed seeds and repeat exactly.
 */
#include "engine/render/Renderer.h"

#include <doctest/doctest.h>

#include <random>

#include "engine/animation/SpriteBatch.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Texture.h"

using namespace engine;

namespace {

// A plate of one colour with a see-through rim.
SpritePtr Plate(Color color, int size = 64) {
  Bitmap picture(size, size);
  // The colour is packed at full alpha so that its bytes stay unscaled, and the alpha byte is then
  // set alone: white at 0.5 becomes 255, 255, 255, 127.
  const uint32_t packed = Premultiplied(color.WithAlpha(1));
  for (int y = 4; y < size - 4; ++y)
    for (int x = 4; x < size - 4; ++x) {
      std::memcpy(picture.At(x, y), &packed, 4);
      picture.At(x, y)[3] = uint8_t(color.a * 255);
    }
  return Sprite::Whole(Texture::From(std::move(picture)));
}

struct Pixel {
  int r, g, b;
};
// Reads the pixel at a point whose y runs upwards, while bitmap rows run downwards: in a picture
// 750 high, y 300 is row 449. One unit must equal one pixel, and the point must lie inside, as
// nothing is clamped.
Pixel At(const Bitmap& picture, Vec2 canvas) {
  const uint8_t* at = picture.At(int(canvas.x), picture.height - 1 - int(canvas.y));
  return {at[0], at[1], at[2]};
}
// Allows each channel to be off by a few steps of 255, as blending rounds.
bool Close(Pixel a, Pixel b, int by = 3) {
  return std::abs(a.r - b.r) <= by && std::abs(a.g - b.g) <= by && std::abs(a.b - b.b) <= by;
}

Material With(Material::Kind kind, std::initializer_list<std::pair<const char*, float>> values) {
  Material material(kind);
  for (const auto& [name, value] : values) material.Set(name, value);
  return material;
}

TextStyle Lettering() {
  TextStyle style;
  style.font = Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
  style.size = 30;
  return style;
}

}  // namespace

TEST_CASE("Each look gives its colours, upright and turned") {
  Renderer renderer(RenderDevice::Headless());
  const SpritePtr white = Plate({1, 1, 1, 1}), red = Plate({1, 0.2f, 0.2f, 1}), half = Plate({1, 1, 1, 0.5f});
  Material teal = Material::Tint;
  teal.Set("Color", Color{0, 0.5f, 0.5f, 1});
  // The expected colours are worked out over the grey, which is 102 of 255. Half seen gives 0.5 *
  // 255 + 0.5 * 102 = 178.5 for red, so 179; added gives 102 + 0.5 * 255 = 229.5, so 230.
  struct Case {
    const char* name;
    SpritePtr sprite;
    Color color;
    Material material;
    Pixel expected;  // over grey (0.4)
  } cases[] = {
      {"as it is", red, {}, {}, {255, 51, 51}},
      {"coloured", white, {0.4f, 0.2f, 0.1f, 1}, {}, {102, 51, 26}},
      {"coloured, half seen", white, {1, 0.5f, 0, 0.5f}, {}, {179, 115, 51}},
      {"a half clear picture", half, {}, {}, {179, 179, 179}},
      {"grey", red, {}, Material::Grey, {112, 112, 112}},
      {"half grey", red, {}, With(Material::Grey, {{"Factor", 0.5f}}), {184, 82, 82}},
      {"darker", red, {}, With(Material::ColorAdjust, {{"Brightness", 0.5f}}), {128, 26, 26}},
      {"flat", red, {}, teal, {0, 128, 128}},
      {"added", red, {0.5f, 0.5f, 0.5f, 1}, Material::Additive, {230, 128, 128}},
      {"a box beside its hole", {}, {0.4f, 0.2f, 0.1f, 1}, Material::SoftHole, {102, 51, 26}},
  };
  // The software driver's fast code, for upright pictures, sets in only after a target's first frame.
  for (float degrees : {0.f, 30.f, 0.f}) {
    DrawList list;
    list.Add(Shape::Box(CanvasArea, {}, {0.4f, 0.4f, 0.4f, 1}));
    for (size_t i = 0; i < std::size(cases); ++i) {
      const Case& each = cases[i];
      const Rect area{-32, -32, 64, 64};
      // A square of 64 turned by 30 degrees is about 87 wide, so neighbours 100 apart never touch
      // and each centre shows one look only.
      const Affine place = Affine::Of({100.f + 100 * i, 300}, degrees, {1, 1});
      list.Add(each.sprite ? Shape::Plain(*each.sprite, area, place, each.color) : Shape::Box(area, place, each.color),
               each.material);
    }
    renderer.Show(list);
    const Bitmap picture = renderer.Picture();
    // At relies on a picture of the canvas's own size, one pixel to a unit.
    REQUIRE(picture.width == 1334);
    for (size_t i = 0; i < std::size(cases); ++i) {
      const Pixel seen = At(picture, {100.f + 100 * i, 300});
      CAPTURE(cases[i].name);
      CAPTURE(degrees);
      CAPTURE(seen.r);
      CAPTURE(seen.g);
      CAPTURE(seen.b);
      CHECK(Close(seen, cases[i].expected));
    }
  }
}

TEST_CASE("Drawing only what changed gives the same picture as drawing all") {
  Renderer renderer(RenderDevice::Headless(1000, 600));  // scaled and letterboxed
  const SpritePtr plates[] = {Plate({1, 0.3f, 0.2f, 1}), Plate({0.2f, 0.8f, 0.3f, 0.6f}),
                              Plate({0.3f, 0.4f, 1, 1}, 200)};
  const TextStyle style = Lettering();
  std::mt19937 dice(5);
  const auto roll = [&dice](float to) { return float(dice() % 10000) / 10000 * to; };
  struct Thing {
    int kind;
    Vec2 place;
    float degrees;
  };
  std::vector<Thing> things;
  // Kinds 0 to 2 are plates, 3 is a clipped plate and 4 is text; one thing in three is turned.
  for (int i = 0; i < 80; ++i) things.push_back({i % 5, {roll(1334), roll(750)}, i % 3 ? 0 : roll(360)});

  std::vector<Vec2> flakes;
  for (int i = 0; i < 40; ++i) flakes.push_back({roll(1334), roll(750)});

  // The canvas of 1334 by 750 shrinks by 1000 / 1334 to a height of 562, and the rest of the 600
  // is bars. Picture must leave these out, or the sizes compared below would differ.
  RenderTarget whole(1000, 562);
  DrawList list;
  // Builds the whole list anew for each frame, in the same order, so the renderer has to find out
  // by itself which few shapes have moved.
  const auto fill = [&] {
    list.Clear();
    list.Add(Shape::Box(CanvasArea, {}, {0.9f, 0.9f, 0.8f, 1}));
    SpriteBatch snow;
    for (const Vec2 flake : flakes) snow.Add(plates[0].get(), Affine::Of(flake, 0, {0.2f, 0.2f}), {});
    snow.Draw(list, {});
    for (const Thing& thing : things) {
      const Affine place = Affine::Of(thing.place, thing.degrees, {1, 1});
      if (thing.kind == 4)
        list.Add(TextLayout("Larkmoor", style, {}), place, {0, 0, 0, 1});
      else if (thing.kind == 3) {
        // The clip stays upright even where the plate is turned, and cuts 200 by 200 down to 90 by
        // 50. It must be popped, or it would also cut the things that follow.
        list.PushClip({thing.place.x, thing.place.y, 90, 50});
        list.Add(Shape::Plain(*plates[2], {0, 0, 200, 200}, place));
        list.PopClip();
      } else
        list.Add(Shape::Plain(*plates[thing.kind], {0, 0, 64, 64}, place),
                 thing.kind == 1 ? Material::Grey : Material::Normal);
    }
  };
  for (int frame = 0; frame < 12; ++frame) {
    fill();
    renderer.Show(list);
    // Moving comes after showing, so when the loop ends the list still holds the frame last shown,
    // and the complete drawing below gets the very same shapes.
    for (int i = 0; i < 3; ++i) things[dice() % things.size()].place = {roll(1334), roll(750)};
    flakes[dice() % flakes.size()] = {roll(1334), roll(750)};
  }
  CHECK(renderer.LastEffort().drawnArea > 0);
  // Three things and one flake moved at most, so more than half of the area would mean that the
  // saving doesn't work.
  CHECK(renderer.LastEffort().drawnArea < 0.5f);
  renderer.Draw(list, whole);
  const Bitmap shown = renderer.Picture(), expected = whole.Read();
  REQUIRE(shown.pixels.size() == expected.pixels.size());
  int wrong = 0;
  // Counts single channels, about 2.2 million of them, that differ by more than 8.
  for (size_t i = 0; i < shown.pixels.size(); ++i) wrong += std::abs(shown.pixels[i] - expected.pixels[i]) > 8;
  CHECK(wrong < 200);  // a turned edge may round differently where tiles meet

  // The same list once more has no changes, so not one quad may be drawn.
  renderer.Show(list);
  CHECK(renderer.LastEffort().quads == 0);
}

TEST_CASE("What is drawn together looks as if drawn one after the other") {
  Renderer renderer(RenderDevice::Headless());
  const SpritePtr plates[] = {Plate({1, 0.3f, 0.2f, 1}), Plate({0.2f, 0.8f, 0.3f, 0.6f})};
  // The part is as large as the targets, so nothing is scaled and both ways can be compared pixel
  // by pixel.
  const Rect part{0, 0, 512, 512};
  RenderTarget together(512, 512), apart(512, 512);
  std::mt19937 dice(3);
  DrawList all;
  for (int i = 0; i < 300; ++i) {
    const Vec2 place{float(dice() % 512), float(dice() % 512)};
    const float degrees = dice() % 3 ? 0 : float(dice() % 360);
    const Color color{1, 1, float(dice() % 2), 1};
    const Shape shape =
        Shape::Plain(*plates[dice() % 2], {-32, -32, 64, 64}, Affine::Of(place, degrees, {1, 1}), color);
    DrawList one;
    one.Add(shape);
    all.Add(shape);
    // The last argument is true for the first shape alone, because the others must land on what
    // the target already holds.
    renderer.Draw(one, apart, part, i == 0);
  }
  renderer.Draw(all, together, part);
  const Bitmap seen = together.Read(), expected = apart.Read();
  int wrong = 0;
  for (size_t i = 0; i < seen.pixels.size(); ++i) wrong += std::abs(seen.pixels[i] - expected.pixels[i]) > 8;
  // Both ways draw the same shapes in the same order, so unlike above no turned edge is excused. A
  // half clear plate drawn out of turn would show here.
  CHECK(wrong == 0);
}

TEST_CASE("What lies behind something opaque costs nothing, and nothing of it shows") {
  Renderer renderer(RenderDevice::Headless());
  const SpritePtr plate = Plate({0, 1, 0, 1});
  DrawList list;
  for (int i = 0; i < 300; ++i) list.Add(Shape::Plain(*plate, {float(i * 4), 200, 64, 64}, {}));
  list.Add(Shape::Box(CanvasArea, {}, {1, 0, 0, 1}));
  renderer.Show(list);
  // The one quad is the red box, which covers all 300 plates listed before it.
  CHECK(renderer.LastEffort().quads == 1);
  // Several green plates lie under this point, so any of them coming through would spoil the red.
  CHECK(Close(At(renderer.Picture(), {600, 230}), {255, 0, 0}));
}

TEST_CASE("Pictures from files make room for each other, and come back as they were") {
  Renderer renderer(RenderDevice::Headless());
  Bitmap red(2048, 2048), green(2048, 2048);
  // Steps through the pixels by four bytes, giving each picture its one colour and full alpha.
  for (size_t i = 0; i < red.pixels.size(); i += 4)
    red.pixels[i] = red.pixels[i + 3] = green.pixels[i + 1] = green.pixels[i + 3] = 255;
  const std::string file = red.Png();
  std::vector<SpritePtr> pictures;
  // Each picture takes 2048 * 2048 * 4 bytes, or 16 MiB, once unpacked, so the seven come to 112
  // MiB.
  for (int i = 0; i < 7; ++i) pictures.push_back(Sprite::Whole(Texture::Load(file)));
  pictures[1]->texture->Update(0, 0, green);  // its file can't bring this one back

  const auto seen = [&](const SpritePtr& picture) {
    DrawList list;
    list.Add(Shape::Plain(*picture, {0, 0, 400, 400}, {}));  // small, so that it is halved
    renderer.Show(list);
    return At(renderer.Picture(), {200, 200});
  };
  // Showing all seven in turn leaves the first two as those shown longest ago, which makes them
  // the likeliest to have given way.
  for (const SpritePtr& picture : pictures) seen(picture);
  CHECK(Close(seen(pictures[0]), {255, 0, 0}));
  CHECK(Close(seen(pictures[1]), {0, 255, 0}));
}

TEST_CASE("A changed texture, a new size and a picture within a picture are seen") {
  Renderer renderer(RenderDevice::Headless());
  Bitmap dark(40, 40), light(40, 20);
  for (size_t i = 3; i < dark.pixels.size(); i += 4) dark.pixels[i] = 255;
  std::fill(light.pixels.begin(), light.pixels.end(), 255);
  const auto texture = Texture::From(dark);
  const SpritePtr sprite = Sprite::Whole(texture);
  DrawList list;
  list.Add(Shape::Plain(*sprite, {0, 0, 400, 400}, {}));
  renderer.Show(list);
  CHECK(Close(At(renderer.Picture(), {200, 300}), {0, 0, 0}));
  texture->Update(0, 0, light);  // the upper half
  // The list is the same as before and only the texture behind it has changed, so comparing shapes
  // alone would leave the old black in place.
  renderer.Show(list);
  CHECK(Close(At(renderer.Picture(), {200, 300}), {255, 255, 255}));
  CHECK(Close(At(renderer.Picture(), {200, 100}), {0, 0, 0}));

  RenderTarget photo(100, 100);
  // The photo shows 400 by 400 units on 100 by 100 pixels, white above and black below. Drawn at
  // 400 again, it must not come out upside down.
  renderer.Draw(list, photo, {0, 0, 400, 400});
  DrawList frame;
  frame.Add(Shape::Plain(*Sprite::Whole(photo.Picture()), {800, 0, 400, 400}, {}));
  renderer.Show(frame);
  CHECK(Close(At(renderer.Picture(), {1000, 300}), {255, 255, 255}));
  CHECK(Close(At(renderer.Picture(), {1000, 100}), {0, 0, 0}));
  photo.Blur(8);
  // This pixel touches the edge between white and black, where a blur gives about half of 255. The
  // wide tolerance leaves room for the exact weights.
  CHECK(Close(At(photo.Read(), {50, 50}), {128, 128, 128}, 30));
}

TEST_CASE("Window points and canvas points agree, with bars at the sides") {
  Renderer renderer(RenderDevice::Headless(2000, 750));
  // At 750 high the scale is 1, so each bar is (2000 - 1334) / 2 = 333 wide, and 333 / 2000 =
  // 0.1665 is the canvas's left edge. Window points run from 0 to 1 with y downwards, hence 1 for
  // the bottom.
  const Vec2 corner = renderer.ToCanvas({0.1665f, 1}), middle = renderer.ToCanvas({0.5f, 0});
  CHECK(corner.x == doctest::Approx(0));
  CHECK(corner.y == doctest::Approx(0));
  CHECK(middle.x == doctest::Approx(667));
  CHECK(middle.y == doctest::Approx(750));
}

TEST_CASE("A touch meets what a picture shows, before it is seen and after") {
  Bitmap ring(90, 60);  // its lower left corner and its middle are see-through
  for (int y = 0; y < 60; ++y)
    for (int x = 0; x < 90; ++x) ring.At(x, y)[3] = x < 30 || x >= 60 || y < 20 ? 255 : 60;
  for (int y = 40; y < 60; ++y)
    for (int x = 0; x < 30; ++x) ring.At(x, y)[3] = 0;
  // Only one of the two equal pictures is ever drawn, so the answer must not depend on whether a
  // texture has been used yet.
  const SpritePtr unseen = Sprite::Whole(Texture::Load(ring.Png())), seen = Sprite::Whole(Texture::Load(ring.Png()));
  Renderer renderer(RenderDevice::Headless());
  DrawList list;
  list.Add(Shape::Plain(*seen, {0, 0, 90, 60}, {}));
  renderer.Show(list);
  for (const SpritePtr& picture : {unseen, seen}) {
    CHECK(picture->texture->IsSolidAt({0.15f, 0.8f}));
    // The very corner lies one step past the last pixel, at x 90 of 90, and must still count as
    // the picture's edge.
    CHECK(picture->texture->IsSolidAt({1, 0}));
    CHECK_FALSE(picture->texture->IsSolidAt({0.15f, 0.15f}));
    CHECK_FALSE(picture->texture->IsSolidAt({0.5f, 0.3f}));
  }
}
