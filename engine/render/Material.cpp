#include "engine/render/Material.h"

#include <string>

#include "engine/core/Log.h"

namespace engine {
namespace {

struct Property {
  Material::Kind kind;
  std::string_view name;
  int at, count;
  std::array<float, 4> initial;
};
constexpr Property properties[] = {
    {Material::Grey, "Factor", 0, 1, {1}},
    {Material::ColorAdjust, "Saturation", 0, 1, {1}},
    {Material::ColorAdjust, "Brightness", 1, 1, {1}},
    {Material::ColorAdjust, "Contrast", 2, 1, {1}},
    {Material::ColorAdjust, "Alpha", 3, 1, {1}},
    {Material::Tint, "Color", 0, 4, {1, 1, 1, 1}},
    {Material::Tint, "Amount", 4, 1, {1}},
    {Material::WebLock, "Color", 0, 4, {1, 1, 1, 0.9f}},
    {Material::WebLock, "Amount", 4, 1, {1}},
    {Material::SoftHole, "Center", 0, 2, {667, 375}},
    {Material::SoftHole, "Extend", 2, 2, {100, 100}},
    {Material::SoftHole, "Gradient", 4, 1, {20}},
    {Material::SoftHole, "Round", 5, 1, {1}},
};
constexpr std::string_view names[] = {"Normal", "Grey", "ColorAdjust", "Tint", "WebLock", "SoftHole", "Additive"};

}  // namespace

Material::Material(Kind kind) : kind_(kind) {
  for (const Property& property : properties)
    if (property.kind == kind) std::copy_n(property.initial.begin(), property.count, values_.begin() + property.at);
}

std::optional<Material> Material::Named(std::string_view name) {
  for (size_t i = 0; i < std::size(names); ++i)
    if (names[i] == name) return Material(Kind(i));
  Log::Warning("No such material: " + std::string(name));
  return std::nullopt;
}

std::string_view Material::Name() const { return names[kind_]; }

void Material::Set(std::string_view property, float value) {
  if (float* at = Find(property, 1)) *at = value;
}

void Material::Set(std::string_view property, Vec2 value) {
  if (float* at = Find(property, 2)) at[0] = value.x, at[1] = value.y;
}

void Material::Set(std::string_view property, const Color& value) {
  if (float* at = Find(property, 4)) at[0] = value.r, at[1] = value.g, at[2] = value.b, at[3] = value.a;
}

float Material::Get(std::string_view property) const {
  const float* at = const_cast<Material*>(this)->Find(property, 0);
  return at ? *at : 0;
}

float* Material::Find(std::string_view name, int count) {
  for (const Property& property : properties)
    if (property.kind == kind_ && property.name == name && (count == 0 || property.count == count))
      return &values_[property.at];
  Log::Warning("Material " + std::string(names[kind_]) + " has no such property: " + std::string(name));
  return nullptr;
}

}  // namespace engine
