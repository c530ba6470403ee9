/*
 * Turns content files into atlases, sprites, fonts and clips for Assets::Get, which comes here
 * when its shelf doesn't know a path. The bytes come from the shared ContentFiles, so its roots
 * have to be added first. Sprites and fallback fonts go back through Assets::Get and so share what
 * is already loaded.
 */
#include <sstream>

#include "engine/animation/Clip.h"
#include "engine/assets/Asset.h"
#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/render/Font.h"
#include "engine/render/Sprite.h"

// Where each kind of asset lies in the content.

namespace engine {

template <>
std::shared_ptr<const SpriteAtlas> LoadAsset<SpriteAtlas>(const std::string& name) {
  const ContentFiles& files = ContentFiles::Shared();
  const std::string small = "atlas/sd/", large = "atlas/";
  // Both folders are tried, so an atlas that exists in one size still loads. Its pages come from
  // the folder where its text was found.
  for (const std::string& folder :
       {SpriteAtlas::PrefersSmall() ? small : large, SpriteAtlas::PrefersSmall() ? large : small}) {
    const auto text = files.Read(folder + name + ".atlas");
    if (!text) continue;
    return SpriteAtlas::Parse(
        *text, [&](std::string_view page) { return files.Read(folder + std::string(page)).value_or(""); });
  }
  Log::Warning("there is no atlas '" + name + "'");
  return nullptr;
}

template <>
SpritePtr LoadAsset<Sprite>(const std::string& path) {
  // "icons/coin" is the sprite "coin" in the atlas "icons"; further slashes belong to the sprite's
  // name. Without a slash, the whole path names the atlas and the result is none.
  const auto slash = path.find('/');
  auto atlas = Assets::Get<SpriteAtlas>(path.substr(0, slash));
  auto sprite = atlas && slash != path.npos ? atlas->Find(path.substr(slash + 1)) : nullptr;
  if (!sprite && atlas) Log::Warning("there is no sprite '" + path + "'");
  return sprite;
}

// A line each: `regular FILE`, `bold FILE` and, for characters that these lack, `fallback FONT`.
template <>
FontPtr LoadAsset<Font>(const std::string& name) {
  auto text = ContentFiles::Shared().Read("fonts/" + name + ".font");
  if (!text) {
    Log::Warning("there is no font '" + name + "'");
    return nullptr;
  }
  std::string regular, bold;
  std::vector<FontPtr> fallbacks;
  std::istringstream lines(*text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string what, value;
    // Skips lines with fewer than two words, and those whose first word starts with #.
    if (!(words >> what >> value) || what.starts_with('#')) continue;
    if (what == "regular") regular = "fonts/" + value;
    if (what == "bold") bold = "fonts/" + value;
    if (what == "fallback") fallbacks.push_back(Assets::Get<Font>(value));
  }
  return Font::Load(regular, bold, std::move(fallbacks));
}

template <>
ClipPtr LoadAsset<Clip>(const std::string& name) {
  auto text = ContentFiles::Shared().Read("clips/" + name + ".clip");
  if (!text) Log::Warning("there is no clip '" + name + "'");
  return text ? Clip::Parse(name, *text) : nullptr;
}

}  // namespace engine
