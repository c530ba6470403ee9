/*
 * Tests the tools that bake pictures into atlases, from the recipe to the finished page. Recipes
 * are read from files in a temporary folder, painted into images, packed onto pages and written as
 * PNG. Packing and the search for opaque rectangles run on random pictures with fixed seeds and
 * are checked pixel by pixel against a simple calculation. The PNG is read back with cairo, a
 * reader independent of the writer.
 */
#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <cairo.h>
#include <doctest/doctest.h>

#include <algorithm>
#include <fstream>
#include <random>

#include "tools/bake/Atlas.h"
#include "tools/bake/Painter.h"
#include "tools/bake/Png.h"

using namespace bake;

namespace {

// Owns a new temporary folder and deletes it with all its files at the end. A copy would delete it
// too early, so it is passed on by path only.
struct Folder {
  Folder() {
    std::string name = (std::filesystem::temp_directory_path() / "bake-XXXXXX").string();
    // mkdtemp writes the real name over the six X in place, so it needs a buffer it may change,
    // and the path is taken afterwards.
    REQUIRE(mkdtemp(name.data()));
    path = name;
  }
  ~Folder() { std::filesystem::remove_all(path); }

  std::filesystem::path Add(const std::string& name, const std::string& text) const {
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // when its path is returned. An existing file of that name is overwritten.
    std::ofstream(path / name) << text;
    return path / name;
  }

  std::filesystem::path path;
};

template <class F>
std::string ErrorOf(F&& work) {
  try {
    work();
  } catch (const std::exception& error) {
    return error.what();
  }
  // No error gives an empty text, in which the searches of the tests find nothing, so a missing
  // exception fails them.
  return "";
}

}  // namespace

TEST_CASE("Mistakes in a recipe are named with their line") {
  Folder folder;
  struct {
    const char* line;
    const char* message;
  } cases[] = {
      {"coin", "the picture of 'coin' is missing"},       {"coin coin sise 3", "unknown word 'sise'"},
      {"coin coin size big", "'size' wants a number"},    {"coin coin border 1 2", "one number or four"},
      {"coin coin tint red", "'red' is no colour"},       {"coin coin tint #12", "a colour after 'tint' is missing"},
      {"coin coin paint face=red", "'red' is no colour"}, {"twice coin", "there is a 'twice' already"},
  };
  for (auto& [line, message] : cases) {
    // The faulty line is the third, after a valid sprite and a comment, so comments have to be
    // counted as lines. The first sprite also provides the name that the last case repeats.
    auto file = folder.Add("a.art", std::string("twice coin # a comment\n#another\n") + line + "\n");
    std::string error = ErrorOf([&] { ReadRecipe(file); });
    CAPTURE(error);
    CHECK(error.find("a.art:3: ") != std::string::npos);
    CHECK(error.find(message) != std::string::npos);
  }
}

TEST_CASE("Sprites are painted as their recipe says") {
  Folder folder;
  folder.Add("half.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 4">
      <rect width="2" height="4" fill="#f00"/></svg>)");
  folder.Add("own.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 2">
      <rect class="face" width="2" height="2" fill="#00f"/></svg>)");
  Painter painter(folder.path);
  // Painted at scale 2, so size 4 gives 8 pixels, and a 4 by 2 viewBox without a size gives 8 by
  // 4. Colours in recipes end with alpha, while pixels begin with it and are premultiplied: red
  // under the tint #ffffff80 becomes 0x80800000. A palette may name parts, such as hat, that the
  // picture lacks.
  struct {
    const char* recipe;
    int width, height;
    uint32_t left, right;  // the middle row's ends
  } cases[] = {
      {"half.svg size 4", 8, 8, 0xffff0000, 0},
      {"half.svg size 4 flip", 8, 8, 0, 0xffff0000},
      {"half.svg size 4 turn 180", 8, 8, 0, 0xffff0000},
      {"half.svg size 4 tint #80ffffff", 8, 8, 0xff800000, 0},
      {"half.svg size 4 tint #ffffff80", 8, 8, 0x80800000, 0},
      {"own.svg", 8, 4, 0xff0000ff, 0},
      {"own.svg paint face=#00ff00", 8, 4, 0xff00ff00, 0},
      {"own.svg palette face=#00ff00 hat=#ffffff", 8, 4, 0xff00ff00, 0},
      {"box size 3 1 tint #102030", 6, 2, 0xff102030, 0xff102030},
  };
  for (auto& test : cases) {
    CAPTURE(test.recipe);
    Recipe recipe = ReadRecipe(folder.Add("a.art", std::string("sprite ") + test.recipe));
    Image image = painter.Paint(recipe.sprites[0], 2);
    REQUIRE(image.width == test.width);
    REQUIRE(image.height == test.height);
    CHECK(image.At(0, image.height / 2) == test.left);
    CHECK(image.At(image.width - 1, image.height / 2) == test.right);
  }
  CHECK(ErrorOf([&] { painter.Paint({.name = "a", .source = "half"}, 1); }).find("neither an .svg") !=
        std::string::npos);
  CHECK(ErrorOf([&] { painter.Paint({.name = "a", .source = "../own.svg"}, 1); }).find("outside") != std::string::npos);
}

TEST_CASE("Every sprite lies whole on its page and its edges run on around it") {
  std::mt19937 random(1);
  std::vector<PackedSprite> sprites;
  for (int i = 0; i < 300; i++) {  // more small ones than one page holds, and some large ones
    Image image(100 + random() % 250, 100 + random() % 250);
    for (auto& pixel : image.pixels) pixel = random();
    // At most 39 + width - 50, the box always ends inside the image. It needs the image's size, so
    // it is made before the image is moved away.
    Box visible{int(random() % 40), int(random() % 40), image.width - 50, image.height - 50};
    sprites.push_back({{.name = std::to_string(i)}, std::move(image), visible});
  }
  Atlas atlas = Pack("many", 1, std::move(sprites));
  CHECK(atlas.pages.size() > 1);
  for (auto& sprite : atlas.sprites) {
    const Image& page = atlas.pages[sprite.page];
    const Box& box = sprite.visible;
    int wrong = 0;
    for (int y = -2; y < box.height + 2; y++) {
      for (int x = -2; x < box.width + 2; x++) {
        // Around the visible box, two more pixels on each side must repeat its nearest edge pixel:
        // x = -2 and x = -1 both expect column 0.
        uint32_t expected =
            sprite.image.At(box.x + std::clamp(x, 0, box.width - 1), box.y + std::clamp(y, 0, box.height - 1));
        wrong += page.At(sprite.x + x, sprite.y + y) != expected;
      }
    }
    CHECK(wrong == 0);
  }
}

TEST_CASE("A sprite that stands alone leaves its neighbours together") {
  std::vector<PackedSprite> sprites;
  for (const bool alone : {false, true, false})
    sprites.push_back({{.name = "icon", .alone = alone}, Image(90, 90), Box{0, 0, 90, 90}});
  // All three have the same name, so the checks below tell them apart by index and rely on Pack
  // keeping their order.
  const Atlas atlas = Pack("few", 1, std::move(sprites));
  CHECK(atlas.pages.size() == 2);
  CHECK(atlas.sprites[0].page == atlas.sprites[2].page);
  CHECK(atlas.sprites[0].page != atlas.sprites[1].page);
}

TEST_CASE("Others can read the pages") {
  Image image(3, 2);
  // Colours are premultiplied, but PNG stores them plain, so they are converted twice and must
  // come back exact. In 0x80400020, red 64 at alpha 128 is stored as about 128 and read as 64
  // again.
  image.pixels = {0xff102030, 0x80400020, 0, 0xffffffff, 0x01010101, 0xff000000};
  const Folder folder;
  cairo_surface_t* read = cairo_image_surface_create_from_png(folder.Add("page.png", Png(image)).c_str());
  REQUIRE(cairo_surface_status(read) == CAIRO_STATUS_SUCCESS);
  for (int y = 0; y < image.height; y++) {
    // The stride is in bytes and may exceed the row's pixels, so the row is found before the cast
    // to 32-bit pixels.
    const auto* row = cairo_image_surface_get_data(read) + y * cairo_image_surface_get_stride(read);
    for (int x = 0; x < image.width; x++) CHECK(reinterpret_cast<const uint32_t*>(row)[x] == image.At(x, y));
  }
  cairo_surface_destroy(read);
}

TEST_CASE("The opaque rectangle is the largest there is") {
  std::mt19937 random(2);
  for (int round = 0; round < 50; round++) {
    Image image(12, 9);
    // About one pixel in five has alpha 254, which looks solid but must not count as opaque.
    for (auto& pixel : image.pixels) pixel = random() % 5 ? 0xff000000 : 0xfe000000;
    Box within{1, 1, 10, 7};
    auto isOpaque = [&](const Box& box) {
      for (int y = box.y; y < box.y + box.height; y++) {
        for (int x = box.x; x < box.x + box.width; x++) {
          if (image.At(x, y) >> 24 != 255) return false;
        }
      }
      return true;
    };
    int largest = 0;
    // Tries every rectangle within columns 1 to 10 and rows 1 to 7; 11 and 8 are the ends just
    // beyond them.
    for (Box box{1, 1, 1, 1}; box.y < 8; box.y++) {
      for (box.x = 1; box.x < 11; box.x++) {
        for (box.height = 1; box.y + box.height <= 8; box.height++) {
          for (box.width = 1; box.x + box.width <= 11; box.width++) {
            if (isOpaque(box)) largest = std::max(largest, box.width * box.height);
          }
        }
      }
    }
    Box found = OpaqueBox(image, within);
    CHECK(isOpaque(found));
    // Several rectangles can share the largest area, so the size is compared and not the place.
    CHECK(found.width * found.height == largest);
    CHECK((found.x >= 1 && found.y >= 1 && found.x + found.width <= 11 && found.y + found.height <= 8));
  }
}
