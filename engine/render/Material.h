#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/core/Math.h"

namespace engine {

// How pixels become colours: one of a closed list of looks, with named properties. A plain value, so each image that
// needs its own settings simply has its own copy.
//
//   Normal
//   Grey         Factor 1
//   ColorAdjust  Saturation 1, Brightness 1, Contrast 1, Alpha 1
//   Tint         Color white, Amount 1: towards a flat colour within the picture's own outline
//   WebLock      Amount 1, Color: a cobweb over a darkened picture
//   SoftHole     Center, Extend (half the hole's size) and Gradient (width of its soft edge) in canvas units; Round 1
//   Additive     light that is added: sparks, glows
class Material {
 public:
  enum Kind : uint8_t { Normal, Grey, ColorAdjust, Tint, WebLock, SoftHole, Additive };

  Material(Kind kind = Normal);
  static std::optional<Material> Named(std::string_view name);  // by the names above
  Kind GetKind() const { return kind_; }
  std::string_view Name() const;

  // An unknown property changes nothing but the log.
  void Set(std::string_view property, float value);
  void Set(std::string_view property, Vec2 value);
  void Set(std::string_view property, const Color& value);
  float Get(std::string_view property) const;  // the first number of a point or colour

  friend bool operator==(const Material&, const Material&) = default;
  const std::array<float, 8>& Values() const { return values_; }

 private:
  float* Find(std::string_view property, int count);

  Kind kind_;
  std::array<float, 8> values_{};
};

}  // namespace engine
