#include "engine/render/FieldForms.h"

#include "engine/core/Log.h"

namespace engine {
namespace {

template <class Asset>
bool FindAsset(Asset& asset, std::string_view name) {
  Asset found;
  if (!name.empty() && TypeShape<Asset>::find) found = TypeShape<Asset>::find(name);
  if (!found && !name.empty()) return false;
  asset = std::move(found);
  return true;
}

}  // namespace

std::string TypeShape<SpritePtr>::Write(const SpritePtr& sprite) { return sprite ? sprite->name : ""; }
bool TypeShape<SpritePtr>::Read(SpritePtr& sprite, std::string_view name) { return FindAsset(sprite, name); }

std::string TypeShape<FontPtr>::Write(const FontPtr& font) { return font ? font->Name() : ""; }
bool TypeShape<FontPtr>::Read(FontPtr& font, std::string_view name) { return FindAsset(font, name); }

std::string TypeShape<Material>::Write(const Material& material) { return std::string(material.Name()); }
bool TypeShape<Material>::Read(Material& material, std::string_view name) {
  const auto found = Material::Named(name);
  if (found) material = *found;
  return found.has_value();
}

std::string TypeShape<Border>::Write(const Border& border) {
  return TypeShape<Rect>::Write({border.left, border.bottom, border.right, border.top});
}
bool TypeShape<Border>::Read(Border& border, std::string_view text) {
  Rect numbers;
  if (!TypeShape<Rect>::Read(numbers, text)) return false;
  border = {numbers.x, numbers.y, numbers.width, numbers.height};
  return true;
}

}  // namespace engine
