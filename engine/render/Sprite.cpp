#include "engine/render/Sprite.h"

#include <fstream>
#include <locale>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/render/Texture.h"

namespace engine {

SpritePtr Sprite::Whole(std::shared_ptr<Texture> texture, float pixelsPerUnit) {
  if (!texture) return nullptr;
  Sprite sprite;
  sprite.size = Vec2{float(texture->Width()), float(texture->Height())} / pixelsPerUnit;
  sprite.trimmed = {0, 0, sprite.size.x, sprite.size.y};
  sprite.texture = std::move(texture);
  return std::make_shared<Sprite>(std::move(sprite));
}

std::shared_ptr<const SpriteAtlas> SpriteAtlas::Parse(std::string_view text, const ReadPage& readPage) {
  const auto atlas = std::make_shared<SpriteAtlas>();
  std::shared_ptr<Texture> page;
  float scale = 1;

  const auto readLine = [&](std::istream& line) {
    std::string word;
    if (!(line >> word) || word[0] == '#') return true;
    if (word == "atlas") return line >> atlas->name_ >> word >> scale && word == "scale" && scale > 0;
    if (word == "page") {
      if (!(line >> word)) return false;
      page = Texture::Load(readPage(word), word);
      return true;
    }
    Sprite sprite;
    if (word != "sprite" || !(line >> sprite.name)) return false;
    // In pixels, from the upper left corner.
    Rect rect, opaque;
    Vec2 size, offset;
    while (line >> word && word[0] != '#') {
      if (word == "rect")
        line >> rect.x >> rect.y >> rect.width >> rect.height;
      else if (word == "size")
        line >> size.x >> size.y;
      else if (word == "offset")
        line >> offset.x >> offset.y;
      else if (word == "border")
        line >> sprite.border.left >> sprite.border.bottom >> sprite.border.right >> sprite.border.top;
      else if (word == "opaque")
        line >> opaque.x >> opaque.y >> opaque.width >> opaque.height;
      else
        return false;
      if (!line) return false;
    }
    if (!page) return true;  // the page's own line in the log is enough
    if (size == Vec2{}) size = rect.Size();
    const float width = float(page->Width()), height = float(page->Height()), k = 1 / scale;
    sprite.texture = page;
    sprite.uv = {rect.x / width, 1 - (rect.y + rect.height) / height, rect.width / width, rect.height / height};
    sprite.size = size * k;
    sprite.trimmed = {offset.x * k, (size.y - offset.y - rect.height) * k, rect.width * k, rect.height * k};
    if (!opaque.Empty())
      sprite.opaque = {sprite.trimmed.x + (opaque.x - rect.x) * k,
                       sprite.trimmed.Top() - (opaque.y - rect.y + opaque.height) * k, opaque.width * k,
                       opaque.height * k};
    for (float* side : {&sprite.border.left, &sprite.border.bottom, &sprite.border.right, &sprite.border.top})
      *side *= k;
    const std::string name = sprite.name;
    atlas->sprites_[name] = std::make_shared<Sprite>(std::move(sprite));
    return true;
  };

  std::istringstream lines{std::string(text)};
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    std::istringstream words(line);
    words.imbue(std::locale::classic());
    if (readLine(words)) continue;
    Log::Warning("Atlas " + atlas->name_ + ", line " + std::to_string(number) + " makes no sense: " + line);
    return nullptr;
  }
  return atlas;
}

std::shared_ptr<const SpriteAtlas> SpriteAtlas::Load(const std::filesystem::path& file) {
  const auto read = [](const std::filesystem::path& path) {
    std::ifstream in(path, std::ios::binary);
    if (!in) Log::Warning("Missing file: " + path.string());
    return std::string(std::istreambuf_iterator<char>(in), {});
  };
  const std::string text = read(file);
  return text.empty() ? nullptr : Parse(text, [&](std::string_view page) {
    return read(file.parent_path() / std::filesystem::path(page).filename());
  });
}

SpritePtr SpriteAtlas::Find(std::string_view name) const {
  const auto found = sprites_.find(name);
  if (found == sprites_.end()) return nullptr;
  return {found->second.get(), [atlas = shared_from_this()](const Sprite*) mutable { atlas.reset(); }};
}

}  // namespace engine
