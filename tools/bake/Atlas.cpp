/*
 * Lays painted sprites out on texture pages and writes these with a text index. Pack splits the
 * sprites into groups, one for each page, then places every group and copies its pixels. Halved
 * shrinks the sprites, not the pages, and sends them through Pack again, so the small atlas gets a
 * layout of its own. Write takes the positions that Pack has left in the sprites.
 */
#include "tools/bake/Atlas.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "tools/bake/Png.h"

namespace bake {
namespace {

// The game unpacks only the pages that it shows, each while a frame waits. So pages are small, and hold what stands
// together in the recipe. Of large sprites the game mostly shows few, such as one wallpaper of four: they share none.
constexpr int sharedPageSize = 1024, largestPageSize = 2048;
// Without padding: 256 x 256 pixels may still share, 256 x 257 may not.
constexpr int mostPixelsOnSharedPage = 256 * 256;
constexpr int padding = 2;

using Group = std::vector<PackedSprite*>;  // for one page

int WidthOf(const PackedSprite* sprite) { return sprite->visible.width + 2 * padding; }
int HeightOf(const PackedSprite* sprite) { return sprite->visible.height + 2 * padding; }

// Places the sprites in rows, the tallest first. Returns the part of the page that they cover.
Box Place(Group group, int width) {
  std::ranges::stable_sort(group, std::greater{}, HeightOf);
  Box covered;
  int x = 0, y = 0;
  for (PackedSprite* sprite : group) {
    // After a sprite of 604, one of 504 would end at 1108, beyond 1024, and so opens a new row.
    // One wider than `width` is placed all the same, and covered.width grows with it.
    if (x > 0 && x + WidthOf(sprite) > width) x = 0, y = covered.height;
    sprite->x = x + padding, sprite->y = y + padding;
    x += WidthOf(sprite);
    covered.width = std::max(covered.width, x);
    covered.height = std::max(covered.height, y + HeightOf(sprite));
  }
  return covered;
}

// Only one shared group is open at a time. The first sprite that does not fit closes it for good.
std::vector<Group> Grouped(std::vector<PackedSprite>& sprites) {
  std::vector<Group> groups;
  Group sharing;
  for (PackedSprite& sprite : sprites) {
    const int longest = std::max(WidthOf(&sprite), HeightOf(&sprite));
    if (longest > largestPageSize)
      throw std::runtime_error("'" + sprite.recipe.name + "' does not fit on a page of 2048 x 2048 pixels");
    if (sprite.recipe.alone || longest > sharedPageSize ||
        sprite.visible.width * sprite.visible.height > mostPixelsOnSharedPage) {
      groups.push_back({&sprite});
      continue;
    }
    sharing.push_back(&sprite);
    // Only a trial: Pack sets the positions again. The height is enough to check, as no sprite
    // here is wider than the page.
    if (Place(sharing, sharedPageSize).height <= sharedPageSize) continue;
    sharing.pop_back();
    groups.push_back(std::exchange(sharing, {&sprite}));
  }
  if (!sharing.empty()) groups.push_back(sharing);
  return groups;
}

// The edge pixels run on into the padding, so that filtering never picks up a neighbour.
void Copy(const PackedSprite& sprite, Image& page) {
  const Box& box = sprite.visible;
  for (int y = -padding; y < box.height + padding; y++) {
    for (int x = -padding; x < box.width + padding; x++) {
      // In a box 10 wide, x = -2 reads column 0 and x = 11 reads column 9.
      page.At(sprite.x + x, sprite.y + y) =
          sprite.image.At(box.x + std::clamp(x, 0, box.width - 1), box.y + std::clamp(y, 0, box.height - 1));
    }
  }
}

std::string PageName(const Atlas& atlas, size_t page) {
  return atlas.name + (page ? "-" + std::to_string(page + 1) : "") + ".png";
}

}  // namespace

Atlas Pack(std::string name, double scale, std::vector<PackedSprite> sprites) {
  // The sprites move in first, because the groups hold pointers to the elements of this vector.
  Atlas atlas{std::move(name), scale, std::move(sprites), {}};
  for (const Group& group : Grouped(atlas.sprites)) {
    const Box covered = Place(group, sharedPageSize);
    const auto halvable = [](int length) { return (length + 3) / 4 * 4; };  // twice, for drawing it small
    Image& page = atlas.pages.emplace_back(halvable(covered.width), halvable(covered.height));
    for (PackedSprite* sprite : group) {
      sprite->page = int(atlas.pages.size()) - 1;
      Copy(*sprite, page);
    }
  }
  return atlas;
}

Atlas Halved(const Atlas& atlas) {
  std::vector<PackedSprite> sprites;
  for (const PackedSprite& sprite : atlas.sprites) {
    Image image = Halved(sprite.image);
    const Box visible = sprite.recipe.IsNineSliced() ? Box{0, 0, image.width, image.height} : VisibleBox(image);
    // An image of 75 pixels becomes 38 wide, but its width 37.5: at half the scale, the same
    // length in canvas units.
    sprites.push_back({sprite.recipe, std::move(image), visible, sprite.width / 2, sprite.height / 2});
  }
  Atlas half = Pack(atlas.name, atlas.scale / 2, std::move(sprites));
  // Borders must come out at exactly half. 5 units at scale 1.5 are 7.5 pixels, rounded to 8; here
  // 5 * 0.75 * 2 is 7.5 again, rounded to 8 and written as 4.
  half.parts = atlas.parts * 2;
  return half;
}

void Write(const Atlas& atlas, const std::filesystem::path& folder) {
  // It may have had more pages before.
  for (size_t page = atlas.pages.size(); std::filesystem::remove(folder / PageName(atlas, page));) page++;
  std::ofstream text(folder / (atlas.name + ".atlas"));
  text << "atlas " << atlas.name << " scale " << atlas.scale << "\n";
  for (size_t page = 0; page < atlas.pages.size(); page++) {
    std::ofstream picture(folder / PageName(atlas, page), std::ios::binary);
    if (!(picture << Png(atlas.pages[page])).flush())
      throw std::runtime_error(PageName(atlas, page) + " cannot be written");

    text << "page " << PageName(atlas, page) << "\n";
    for (auto& sprite : atlas.sprites) {
      if (sprite.page != int(page)) continue;
      const Box& visible = sprite.visible;
      Box opaque = OpaqueBox(sprite.image, visible);
      // From image to page: with sprite.x 102 and visible.x 10, an opaque.x of 15 becomes 107.
      if (opaque.width) opaque.x += sprite.x - visible.x, opaque.y += sprite.y - visible.y;
      text << "sprite " << sprite.recipe.name;
      text << "  rect " << sprite.x << " " << sprite.y << " " << visible.width << " " << visible.height;
      text << "  size " << sprite.width << " " << sprite.height;
      text << "  offset " << visible.x << " " << visible.y << "  border";
      for (double border : sprite.recipe.border)
        text << " " << double(std::lround(border * atlas.scale * atlas.parts)) / atlas.parts;
      text << "  opaque " << opaque.x << " " << opaque.y << " " << opaque.width << " " << opaque.height << "\n";
    }
  }
  if (!text.flush()) throw std::runtime_error(atlas.name + ".atlas cannot be written");
}

}  // namespace bake
