#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

namespace engine {

class Texture;

// Widths of a frame's four sides.
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;
  friend constexpr bool operator==(const Border&, const Border&) = default;
};

// A named part of a texture. Lengths are canvas units; places are counted from the lower left corner of the full size.
struct Sprite {
  std::string name;
  std::shared_ptr<Texture> texture;
  Rect uv{0, 0, 1, 1};  // the part of the texture
  Vec2 size;            // full size, with the empty rims that the atlas leaves out
  Rect trimmed;         // where the part sits in the full size
  Border border;        // sides that keep their width when the sprite is stretched
  Rect opaque;          // hides whatever is behind it

  // The whole texture as a sprite.
  static std::shared_ptr<const Sprite> Whole(std::shared_ptr<Texture> texture, float pixelsPerUnit = 1);
};
using SpritePtr = std::shared_ptr<const Sprite>;
template <>
SpritePtr LoadAsset<Sprite>(const std::string& path);  // "atlas/name"

// The sprites of one .atlas file.
class SpriteAtlas : public std::enable_shared_from_this<SpriteAtlas> {
 public:
  // Reads a page's bytes by the name that stands in the atlas file.
  using ReadPage = std::function<std::string(std::string_view name)>;

  // None, with a log line, if the text is no atlas.
  static std::shared_ptr<const SpriteAtlas> Parse(std::string_view text, const ReadPage& readPage);
  // From a file, with its pages beside it.
  static std::shared_ptr<const SpriteAtlas> Load(const std::filesystem::path& file);

  // Each atlas exists in two sizes, with the same sprites in it. Those that are loaded from now on will be the small
  // ones, which take a quarter of the memory. If only one of the two is there, it is taken anyway.
  static void PreferSmall(bool small) { small_ = small; }
  static bool PrefersSmall() { return small_; }

  const std::string& Name() const { return name_; }
  SpritePtr Find(std::string_view name) const;  // none if it has no such sprite; it keeps the atlas loaded
  const std::map<std::string, SpritePtr, std::less<>>& Sprites() const { return sprites_; }

 private:
  static inline bool small_ = false;
  std::string name_;
  std::map<std::string, SpritePtr, std::less<>> sprites_;
};

template <>
std::shared_ptr<const SpriteAtlas> LoadAsset<SpriteAtlas>(const std::string& name);

}  // namespace engine
