#pragma once
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/types/Type.h"

namespace engine {

// How templates write these. Included beside REGISTER_COMPONENT by whoever has such fields.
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
