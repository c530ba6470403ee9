#include "engine/render/FieldForms.h"

namespace engine {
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
