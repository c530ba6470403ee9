#pragma once
#include <filesystem>
#include <string>
#include <unordered_map>

#include "tools/bake/Image.h"
#include "tools/bake/Recipe.h"

namespace bake {

// Turns recipes into pixels. May be used from several threads.
class Painter {
 public:
  // `icons` is an Iconify collection, `pictures` the folder of our own SVG files.
  Painter(const std::filesystem::path& icons, std::filesystem::path pictures);

  Image Paint(const SpriteRecipe& sprite, double scale) const;

  // The file behind a source; empty for icons and shapes.
  std::filesystem::path FileOf(const std::string& source) const;

 private:
  std::string SvgOf(const std::string& source, const SpriteRecipe& sprite) const;

  std::filesystem::path pictures_;
  std::unordered_map<std::string, std::string> icons_;
};

}  // namespace bake
