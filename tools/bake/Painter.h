#pragma once
#include <filesystem>
#include <string>
#include <utility>

#include "tools/bake/Image.h"
#include "tools/bake/Recipe.h"

namespace bake {

// Turns recipes into pixels. May be used from several threads.
class Painter {
 public:
  // `pictures` is the folder of the SVG files.
  explicit Painter(std::filesystem::path pictures) : pictures_(std::move(pictures)) {}

  Image Paint(const SpriteRecipe& sprite, double scale) const;

  // The file behind a source; empty for "box" and "circle".
  std::filesystem::path FileOf(const std::string& source) const;

 private:
  std::string SvgOf(const std::string& source, const SpriteRecipe& sprite) const;

  std::filesystem::path pictures_;
};

}  // namespace bake
