#pragma once
#include "engine/render/Text.h"

namespace engine {

class FontFace;

// A text as it is set; places are canvas units from the box's lower left corner.
struct TextGlyph {
  const FontFace* face;  // none for a picture
  uint32_t glyph;
  Vec2 place;  // on the baseline
  int letter;  // for typewriters
  bool thicken;
  bool colored;  // by markup
  Color color;
  SpritePtr sprite;
  Rect area;  // of the sprite
};

struct TextData {
  struct Stop {  // where a text field's cursor can stand
    size_t byte;
    int line;
    float x;
  };
  uint64_t stamp = 0;  // differs between any two texts
  TextStyle style;
  float size = 0;
  Vec2 extent;
  Rect ink;
  int letters = 0;
  std::vector<TextGlyph> glyphs;
  std::vector<TextLayout::Line> lines;
  std::vector<TextLayout::Link> links;
  std::vector<Stop> stops;
};

struct TextAccess {
  static const TextData* Of(const TextLayout& layout) { return layout.data_.get(); }
};

}  // namespace engine
