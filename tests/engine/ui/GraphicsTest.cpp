/*
 * Draws images, world sprites and texts without a window and checks the result by pixels, sizes
 * and positions. The fixture ties a World, a Screen and a headless Renderer together, and Colors
 * runs a frame and reads three points of the picture. Changes to a component show up only after a
 * frame has run, so the tests change something, run one and then look.
 */
#include <doctest/doctest.h>

#include "engine/assets/Template.h"
#include "engine/core/World.h"
#include "engine/render/Bitmap.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/Screen.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"
#include "engine/ui/WorldSprite.h"

using namespace engine;

namespace {

// 40 x 20 units, the left half red, the right half blue.
SpritePtr Flag() {
  Bitmap picture(40, 20);
  for (int y = 0; y < 20; ++y) {
    for (int x = 0; x < 40; ++x) {
      uint8_t* pixel = picture.At(x, y);
      pixel[x < 20 ? 0 : 2] = pixel[3] = 255;
    }
  }
  return Sprite::Whole(Texture::From(std::move(picture)));
}

// Members are built in this order and destroyed in reverse. The screen needs the world, and the
// root needs the screen, so they can't be swapped.
struct Fixture {
  World world;
  Renderer renderer{RenderDevice::Headless()};
  Screen screen{world};
  Ref<SceneObject> root = screen.CreateRoot("root");
  SpritePtr flag = Flag();
  Fixture() { screen.SetRenderer(&renderer); }

  // The colours 40 units to the left and right of the middle, and above it; a point for none.
  std::string Colors() {
    world.RunFrame();
    const Bitmap picture = renderer.Picture();
    REQUIRE_FALSE(picture.Empty());
    std::string colors;
    // The middle is at 667, 375. The third point lies 40 above it and 10 to the right, so it stays
    // clear of the seam between the halves.
    for (Vec2 at : {Vec2{627, 375}, Vec2{707, 375}, Vec2{677, 415}}) {
      // Points count y from the bottom but rows of the bitmap start at the top, hence the flip.
      const uint8_t* pixel = picture.At(int(at.x), picture.height - 1 - int(at.y));
      const int red = pixel[0], green = pixel[1], blue = pixel[2];
      // Nearly black counts as nothing drawn. A colour at half strength is about 128, which passes
      // no 200 and so becomes d for dim.
      colors += red + green + blue < 30 ? '.' : red > 200 ? 'R' : green > 200 ? 'G' : blue > 200 ? 'B' : 'd';
    }
    return colors;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "an image shows whatever its fields say now") {
  auto object = SceneObject::Create("image", root);
  object->SetSize({100, 100});
  auto image = object->Add<Image>();
  CHECK(Colors() == "...");
  // The steps build on each other, as each keeps what the earlier ones set, so their order
  // matters. The image is 100 wide and starts at 617: filled to 0.7 from the left it ends at 687,
  // which covers 627 and 677 but not 707. In its own shape the flag is 100 x 50 and reaches only
  // 25 above the middle, so the third point is empty.
  const std::tuple<const char*, std::function<void()>, const char*> steps[] = {
      {"a plain colour",
       [&] {
         image->plain = true, image->color = {0, 1, 0, 1};
       },
       "GGG"},
      {"partly filled", [&] { image->fillAmount = 0.7f; }, "G.G"},
      {"from the right", [&] { image->fillOrigin = FillOrigin::Right; }, ".GG"},
      {"a sprite", [&] { image->plain = false, image->sprite = flag, image->color = {}; }, ".BB"},
      {"all of it", [&] { image->fillAmount = 1; }, "RBB"},
      {"in its own shape", [&] { image->keepAspect = true; }, "RB."},
      {"turned", [&] { object->SetRotation(180); }, "BR."},
      {"faded", [&] { image->color.a = 0.5f; }, "dd."},
      {"natural size", [&] { image->SetNativeSize(), object->SetScale(2.5f), image->color.a = 1; }, "BR."},
      {"gone", [&] { image->sprite = nullptr; }, "..."},
      {"a bar that has just begun keeps its round ends",
       [&] {
         object->SetRotation(0), object->SetScale(1), object->SetSize({100, 100});
         // Works on a copy, as the border would otherwise change the flag that the fixture holds.
         auto bar = std::make_shared<Sprite>(*flag);
         // With ends of 19 units, the left point, 10 from the edge, still shows red although 0.01
         // of the width is just 1 unit.
         bar->border = {19, 0, 19, 0};
         image->sprite = bar, image->sliced = true, image->keepAspect = false;
         image->fillOrigin = FillOrigin::Left, image->fillAmount = 0.01f;
       },
       "R.."},
      {"and an empty one has none", [&] { image->fillAmount = 0; }, "..."},
  };
  for (const auto& [what, change, colors] : steps) {
    CAPTURE(what);
    change();
    CHECK(Colors() == colors);
  }
}

TEST_CASE_FIXTURE(Fixture, "a world sprite has 100 pixels a unit and may be flipped") {
  auto sprite = SceneObject::Create("sprite")->Add<WorldSprite>();
  sprite->sprite = flag;
  sprite->Object().SetScale(2.5f);
  CHECK(Colors() == "RB.");
  sprite->flipX = true;
  CHECK(Colors() == "BR.");
  // The 40 x 20 flag at 2.5 covers 100 x 50 around the middle. 640 is 27 to the left and inside,
  // while 405 is 30 above and past the edge at 25.
  CHECK(screen.HitsAt({640, 375}).size() == 1);
  CHECK(screen.HitsAt({667, 405}).empty());
}

TEST_CASE_FIXTURE(Fixture, "a text fits into the size that it asks for, and a new one is measured in the same frame") {
  // The default font is shared by all texts, so it is taken back at the end of the test. The
  // checks need this font file on the machine.
  Text::SetDefaultFont(Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
  auto object = SceneObject::Create("text", root);
  object->Add<SizeFitter>()->SetFit(true, true);
  auto text = object->Add<Text>();
  for (float size : {17.f, 24.f, 31.3f}) {
    text->size = size;
    for (const char* words : {"Welcome to Larkmoor", "To be or not", "12 / 20 towels"}) {
      text->SetText(words);
      world.RunFrame();
      // A width that fits exactly could lose a fraction to rounding and push the last word onto a
      // second line, which this catches at several sizes.
      CHECK(text->Layout().Lines().size() == 1);
      CHECK(object->Size().x == doctest::Approx(text->Layout().Size().x).epsilon(0.02));
    }
  }
  // A bubble: round its words, and higher where they don't fit into one line.
  const auto [x, y] = object->Size();
  text->margin = {10, 5, 20, 7};
  // margin was written directly, so the text has to be told. The margins add 10 + 20 to the width
  // and 5 + 7 to the height.
  text->OnFieldsSet();
  world.RunFrame();
  CHECK(object->Size() == Vec2{x + 30, y + 12});
  CHECK(text->Layout().Lines().size() == 1);
  // Limits the width to x, of which the margins take 30, so the words need a second line. The 0
  // sets no limit to the height, which grows to two lines plus 12.
  object->Get<SizeFitter>()->SetMost({x, 0});
  world.RunFrame();
  CHECK(text->Layout().Lines().size() == 2);
  CHECK(object->Size().x == x);
  CHECK(object->Size().y == doctest::Approx(2 * y + 12).epsilon(0.02));
  object->Get<SizeFitter>()->SetMost({});
  text->margin = {};

  text->SetText("See <a href=rules>the rules</a>");
  world.RunFrame();
  // LinkAt counts from the middle of the object: 5 inside the right edge is the link, 5 inside the
  // left edge is the plain "See".
  CHECK(text->LinkAt({object->Size().x / 2 - 5, 0}) == "rules");
  CHECK(text->LinkAt({5 - object->Size().x / 2, 0}) == "");
  Text::SetDefaultFont(nullptr);
}

TEST_CASE_FIXTURE(Fixture, "templates can set it all") {
  std::string problem;
  const auto text = TemplateText::Parse(R"(
Row size=100,50 | HorizontalLayout spacing=5 padding=1,2,3,4 align=LowerRight reverse expandHeight controlHeight
  A size=10,10 | Image plain color=#00ff00ff fillMethod=Radial360 fillAmount=0.5 material=Grey order=2
  B size=20,10 | Text text="Hello" size=30 align=Left vertical=Top outline=2 shadow=0,-2 | LayoutElement least=0,12
)",
                                        problem);
  // The text is dereferenced next, so a failed parse must stop the test here.
  REQUIRE(text);
  auto row = Template("Row", *text).Build(&*root);
  world.RunFrame();
  // Reversed, A stands last at the right: 50 - 3 padding - half of its 10 gives 42. The padding
  // goes left, bottom, right, top, so the children fill -23 to 21, which is 44 high with its
  // middle at -1.
  CHECK(row->Child(0)->LocalPosition() == Vec2{42, -1});
  CHECK(row->Child(1)->Size() == Vec2{20, 44});
  auto image = row->Find<Image>("A");
  CHECK(image->material.GetKind() == Material::Grey);
  CHECK(image->fillMethod == FillMethod::Radial360);
  CHECK(image->order == 2);
  CHECK(row->Find<Text>("B")->GetText() == "Hello");
}
