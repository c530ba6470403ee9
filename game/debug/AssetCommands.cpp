#include <cstdio>
#include <stdexcept>

#include "engine/app/Script.h"
#include "engine/assets/ContentFiles.h"
#include "engine/assets/Template.h"
#include "engine/audio/Sound.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/TextAsset.h"
#include "game/sdk/audio/AudioManager.h"

// For scripts:
//
//   asset UI/Common/Waiting    what lies at a path of the game's assets
//   playing                    music and effects that can be heard

namespace larkmoor {
namespace {

void Asset(const std::string& path) {
  ResourcesManager& assets = ResourcesManager::Instance();
  const std::string name = AssetPath(path);
  if (!IsPlainPath(name)) throw std::runtime_error(path + " leads out of the content");
  const auto exists = [&](const std::string& file) { return ContentFiles::Shared().Exists(file); };
  if (exists("ui/" + name + ".ui")) {
    const Ref<SceneObject> object = Build(name, nullptr, false);
    std::printf("%s: a template of %s\n", path.c_str(), object ? object->Name().c_str() : "nothing");
    SceneObject::Destroy(object);
  } else if (exists("sounds/" + name + ".ogg")) {
    const auto sound = assets.LoadResource<Sound>(path);
    std::printf("%s: a sound of %.2f seconds\n", path.c_str(), sound ? sound->Length() : 0);
  } else if (exists("atlas/" + name + ".atlas")) {
    const auto atlas = assets.LoadSpriteAtlas(path);
    std::printf("%s: an atlas of %zu sprites\n", path.c_str(), atlas ? atlas->Sprites().size() : 0);
  } else if (exists(name + ".json") || exists(name + ".txt")) {
    const auto text = assets.LoadResource<TextAsset>(path);
    std::printf("%s: a text of %zu bytes\n", path.c_str(), text ? text->text.size() : 0);
  } else if (const SpritePtr sprite = name.find('/') == name.npos ? nullptr : assets.LoadResource<Sprite>(path)) {
    std::printf("%s: a sprite of %g x %g units\n", path.c_str(), sprite->size.x, sprite->size.y);
  } else {
    throw std::runtime_error("there is nothing at " + path);
  }
}

void PrintPlaying(const std::string&) {
  for (const auto& [name, volume, paused] : AudioManager::Instance().Report()) {
    std::printf("%s %.2f%s\n", name.c_str(), volume, paused ? " paused" : "");
  }
}

const bool added = Script::Add("asset", Asset) && Script::Add("playing", PrintPlaying);

}  // namespace
}  // namespace larkmoor
