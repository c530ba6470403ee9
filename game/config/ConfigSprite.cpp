#include "game/config/ConfigSprite.h"

#include "engine/assets/Asset.h"

namespace larkmoor {

std::string ConfigSpritePath(std::string_view name) {
  return name.find('/') == name.npos ? "icons/" + std::string(name) : std::string(name);
}

SpritePtr ConfigSprite(std::string_view name) {
  return name.empty() ? nullptr : engine::Assets::Get<Sprite>(ConfigSpritePath(name));
}

}  // namespace larkmoor
