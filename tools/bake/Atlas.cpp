#include "tools/bake/Atlas.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <stdexcept>

namespace bake {
namespace {

constexpr int pageSize = 2048;
constexpr int padding = 2;
// The game unpacks only the pages that it shows. Of large sprites it mostly shows few: one wallpaper of four.
constexpr int mostPixelsOnSharedPage = 256 * 256;

// Places the sprites in rows, the tallest first. Returns the height used on each page.
std::vector<int> Place(std::vector<PackedSprite>& sprites, const std::vector<size_t>& order, int width) {
  std::vector<int> heights(1);
  int x = 0, y = 0, rowHeight = 0;
  for (size_t index : order) {
    PackedSprite& sprite = sprites[index];
    int spriteWidth = sprite.visible.width + 2 * padding, spriteHeight = sprite.visible.height + 2 * padding;
    if (x + spriteWidth > width) x = 0, y += rowHeight, rowHeight = 0;
    if (y + spriteHeight > pageSize) {
      heights.push_back(0);
      x = y = rowHeight = 0;
    }
    sprite.page = int(heights.size()) - 1;
    sprite.x = x + padding, sprite.y = y + padding;
    x += spriteWidth;
    rowHeight = std::max(rowHeight, spriteHeight);
    heights.back() = std::max(heights.back(), y + spriteHeight);
  }
  return heights;
}

// The edge pixels run on into the padding, so that filtering never picks up a neighbour.
void Copy(const PackedSprite& sprite, Image& page) {
  const Box& box = sprite.visible;
  for (int y = -padding; y < box.height + padding; y++) {
    for (int x = -padding; x < box.width + padding; x++) {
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
  int widest = 1;
  std::vector<size_t> sharing, alone;
  for (size_t index = 0; index < sprites.size(); index++) {
    const Box& box = sprites[index].visible;
    if (std::max(box.width, box.height) + 2 * padding > pageSize) {
      throw std::runtime_error("'" + sprites[index].recipe.name + "' does not fit on a page of 2048 x 2048 pixels");
    }
    const bool large = box.width * box.height > mostPixelsOnSharedPage;
    (large ? alone : sharing).push_back(index);
    if (!large) widest = std::max(widest, box.width + 2 * padding);
  }
  std::stable_sort(sharing.begin(), sharing.end(),
                   [&](size_t a, size_t b) { return sprites[a].visible.height > sprites[b].visible.height; });
  int width = 64;
  while (width < widest) width *= 2;
  std::vector<int> heights;
  // The smallest roughly square page that holds all.
  for (; !sharing.empty(); width *= 2) {
    heights = Place(sprites, sharing, width);
    if (width == pageSize || (heights.size() == 1 && heights[0] <= width)) break;
  }
  Atlas atlas{std::move(name), scale, std::move(sprites), {}};
  for (int height : heights) atlas.pages.emplace_back(width, height);
  for (size_t index : alone) {
    PackedSprite& sprite = atlas.sprites[index];
    sprite.page = int(atlas.pages.size());
    sprite.x = sprite.y = padding;
    atlas.pages.emplace_back(sprite.visible.width + 2 * padding, sprite.visible.height + 2 * padding);
  }
  for (auto& sprite : atlas.sprites) Copy(sprite, atlas.pages[sprite.page]);
  return atlas;
}

Atlas Halved(const Atlas& atlas) {
  std::vector<PackedSprite> sprites;
  for (const PackedSprite& sprite : atlas.sprites) {
    Image image = Halved(sprite.image);
    const Box visible = sprite.recipe.IsNineSliced() ? Box{0, 0, image.width, image.height} : VisibleBox(image);
    sprites.push_back({sprite.recipe, std::move(image), visible, sprite.width / 2, sprite.height / 2});
  }
  Atlas half = Pack(atlas.name, atlas.scale / 2, std::move(sprites));
  half.parts = atlas.parts * 2;
  return half;
}

void Write(const Atlas& atlas, const std::filesystem::path& folder) {
  // It may have had more pages before.
  for (size_t page = atlas.pages.size(); std::filesystem::remove(folder / PageName(atlas, page));) page++;
  std::ofstream text(folder / (atlas.name + ".atlas"));
  text << "atlas " << atlas.name << " scale " << atlas.scale << "\n";
  for (size_t page = 0; page < atlas.pages.size(); page++) {
    Image image = atlas.pages[page];
    auto* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(image.pixels.data()), CAIRO_FORMAT_ARGB32,
                                            image.width, image.height, image.width * 4);
    auto status = cairo_surface_write_to_png(surface, (folder / PageName(atlas, page)).c_str());
    cairo_surface_destroy(surface);
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(cairo_status_to_string(status));

    text << "page " << PageName(atlas, page) << "\n";
    for (auto& sprite : atlas.sprites) {
      if (sprite.page != int(page)) continue;
      const Box& visible = sprite.visible;
      Box opaque = OpaqueBox(sprite.image, visible);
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
