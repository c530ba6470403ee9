#pragma once
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

class FontFace;
class Texture;

// Letters as white pictures, each at the size at which it is seen, packed into shared textures.
class Glyphs {
 public:
  struct Glyph {
    int page = -1;  // -1: nothing to see, like a blank
    Rect uv;
    Vec2 shift, size;  // pixels; from the letter's place on the baseline to the picture's lower left corner
  };

  // `outline` is the width in pixels by which the letter is grown to all sides.
  const Glyph& Get(const FontFace& face, uint32_t glyph, float pixels, bool thicken, float outline);
  const std::shared_ptr<Texture>& Page(int index) const { return pages_[index].texture; }

  void Tidy();  // before a frame: starts afresh if too much has gathered

 private:
  struct Key {
    uint64_t face, shape;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Hash {
    size_t operator()(const Key& key) const {
      return size_t((key.shape ^ key.face * 0x9e3779b97f4a7c15u) * 0xbf58476d1ce4e5b9u >> 20);
    }
  };
  struct Page_ {
    std::shared_ptr<Texture> texture;
    int x = 1, y = 1, rowHeight = 0;  // where the next letter goes
  };
  Glyph Draw(const FontFace& face, uint32_t glyph, float pixels, bool thicken, float outline);
  Page_& PageWithRoom(int width, int height);

  std::unordered_map<Key, Glyph, Hash> glyphs_;
  std::vector<Page_> pages_;
  size_t mostPages_ = 0;
  bool afresh_ = true;
};

}  // namespace engine
