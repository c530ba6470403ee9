#pragma once
#include <string>
#include <string_view>

#include "engine/render/Sprite.h"

namespace larkmoor {
using engine::Sprite;
using engine::SpritePtr;

// The sprite that a table names: "towel" lies in the atlas `icons`, "ui/panel" in another one. None for an empty name.
SpritePtr ConfigSprite(std::string_view name);
std::string ConfigSpritePath(std::string_view name);

}  // namespace larkmoor
