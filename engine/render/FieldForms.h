#pragma once
#include <functional>

#include "engine/render/Font.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/types/Type.h"

namespace engine {

// How templates write pictures, fonts and the like: by their names. Included beside REGISTER_COMPONENT by whoever has
// such fields.
template <>
struct TypeShape<SpritePtr> : NamedShape<SpritePtr> {
  static std::string Write(const SpritePtr& sprite);
  static bool Read(SpritePtr& sprite, std::string_view name);
  static inline std::function<SpritePtr(std::string_view name)> find;
};
template <>
struct TypeShape<FontPtr> : NamedShape<FontPtr> {
  static std::string Write(const FontPtr& font);
  static bool Read(FontPtr& font, std::string_view name);
  static inline std::function<FontPtr(std::string_view name)> find;
};
template <>
struct TypeShape<Material> : NamedShape<Material> {  // "Grey"
  static std::string Write(const Material& material);
  static bool Read(Material& material, std::string_view name);
};
template <>
struct TypeShape<Border> : NamedShape<Border> {  // "left,bottom,right,top"
  static std::string Write(const Border& border);
  static bool Read(Border& border, std::string_view text);
};

}  // namespace engine
