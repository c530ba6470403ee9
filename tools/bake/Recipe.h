#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace bake {

// How one sprite is made. Lengths are canvas units.
struct SpriteRecipe {
  std::string name;
  std::string source;  // a picture ("bed.svg"), "box" or "circle"
  double width = 0;    // 0: as large as the picture itself
  double height = 0;
  double border[4] = {};                       // left, bottom, right, top: what nine-slicing leaves unstretched
  double radius = 0;                           // of a box's corners
  double turn = 0;                             // degrees, clockwise
  bool flip = false;                           // left becomes right
  bool alone = false;                          // shares its page with nobody
  double hue = 0;                              // degrees around the colour wheel
  double shadow = 0;                           // how far a soft shadow falls
  int stage = 0;                               // of a thing that is improved: which "fromN" and "untilN" parts show
  std::string tint;                            // "#rrggbb[aa]", multiplied
  std::string badge;                           // a second source, small in the lower right corner
  std::map<std::string, std::string> paint;    // class in the picture -> colour
  std::map<std::string, std::string> palette;  // the same, for pictures that have such a part

  bool IsNineSliced() const { return border[0] + border[1] + border[2] + border[3] > 0; }
};

struct Recipe {
  double scale = 1.5;  // pixels per canvas unit
  std::vector<SpriteRecipe> sprites;
};

// Throws with file and line, in words that a designer understands.
Recipe ReadRecipe(const std::filesystem::path& file);

}  // namespace bake
