/*
 * Gives scripts three commands that look into loaded content: what a path holds, how much memory
 * an unload frees, and what the audio manager reports. Asset goes by which content file exists and
 * then really loads it, so a broken file fails too. Its failures are thrown as std::runtime_error
 * with the path as the script wrote it.
 */
#include <cstdio>
#include <stdexcept>

#include "engine/app/Script.h"
#include "engine/assets/ContentFiles.h"
#include "engine/assets/Template.h"
#include "engine/audio/Sound.h"
#include "engine/platform/Memory.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/TextAsset.h"
#include "game/sdk/audio/AudioManager.h"

// For scripts:
//
//   asset UI/Common/Waiting    what lies at a path of the game's assets
//   unload                     lets go of all assets that nobody uses
//   playing                    music and effects that can be heard

namespace larkmoor {
namespace {

void Asset(const std::string& path) {
  ResourcesManager& assets = ResourcesManager::Instance();
  const std::string name = AssetPath(path);
  // Has to come before the name is joined to folders and endings below.
  if (!IsPlainPath(name)) throw std::runtime_error(path + " leads out of the content");
  const auto exists = [&](const std::string& file) { return ContentFiles::Shared().Exists(file); };
  // Turns a null result into an error: the file was found, yet nothing could be made of it.
  const auto whole = [&](const auto& asset) {
    if (!asset) throw std::runtime_error(path + " is damaged");
    return asset;
  };
  // The first kind that fits wins: a name with both a .ui and an .ogg file is told as a template.
  if (exists("ui/" + name + ".ui")) {
    const Ref<SceneObject> object = whole(Build(name, nullptr, false));
    std::printf("%s: a template of %s\n", path.c_str(), object->Name().c_str());
    // Build made a live object just to read its name, so it has to go again.
    SceneObject::Destroy(object);
  } else if (exists("sounds/" + name + ".ogg")) {
    std::printf("%s: a sound of %.2f seconds\n", path.c_str(), whole(assets.LoadResource<Sound>(path))->Length());
  } else if (exists("atlas/" + name + ".atlas")) {
    std::printf("%s: an atlas of %zu sprites\n", path.c_str(), whole(assets.LoadSpriteAtlas(path))->Sprites().size());
  } else if (exists(name + ".json") || exists(name + ".txt")) {
    std::printf("%s: a text of %zu bytes\n", path.c_str(), whole(assets.LoadResource<TextAsset>(path))->text.size());
  } else if (const SpritePtr sprite = name.find('/') == name.npos ? nullptr : assets.LoadResource<Sprite>(path)) {
    std::printf("%s: a sprite of %g x %g units\n", path.c_str(), sprite->size.x, sprite->size.y);
  } else {
    throw std::runtime_error("there is nothing at " + path);
  }
}

void Unload(const std::string&) {
  // Has to be read before the cache is emptied, or there is nothing to compare with.
  const float before = MegabytesInUse();
  ResourcesManager::Instance().UnLoadAllCache();
  std::printf("%.0f MB in use, %.0f before\n", MegabytesInUse(), before);
}

void PrintPlaying(const std::string&) {
  for (const auto& [name, volume, paused] : AudioManager::Instance().Report()) {
    std::printf("%s %.2f%s\n", name.c_str(), volume, paused ? " paused" : "");
  }
}

// The constant is there for its initializer, which adds the commands. A false result would skip
// those after it.
const bool assetCommands =
    Script::Add("asset", Asset) && Script::Add("unload", Unload) && Script::Add("playing", PrintPlaying);

}  // namespace
}  // namespace larkmoor
