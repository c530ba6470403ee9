#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "tools/bake/Image.h"
#include "tools/bake/Recipe.h"

namespace bake {

struct PackedSprite {
  SpriteRecipe recipe;
  Image image;                                        // untrimmed
  Box visible;                                        // in image
  double width = image.width, height = image.height;  // may end within the last pixel
  int page = 0;
  int x = 0, y = 0;  // of the visible part, on its page
};

struct Atlas {
  std::string name;
  double scale = 1;
  std::vector<PackedSprite> sprites;
  std::vector<Image> pages;
  int parts = 1;  // of a pixel, to which borders are rounded
};

Atlas Pack(std::string name, double scale, std::vector<PackedSprite> sprites);

// The same sprites with half the pixels. They take exactly the same place on the screen.
Atlas Halved(const Atlas& atlas);

// NAME.atlas and its pages NAME.png, NAME-2.png, ... in `folder`.
void Write(const Atlas& atlas, const std::filesystem::path& folder);

}  // namespace bake
