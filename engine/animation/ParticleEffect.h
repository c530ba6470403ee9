#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "engine/render/Sprite.h"
#include "engine/types/Record.h"

namespace engine {

// A number that each particle draws for itself: written "3" or "2..5".
struct Span {
  float low = 0, high = 0;
  Span() = default;
  Span(float value) : low(value), high(value) {}
  Span(float low, float high) : low(low), high(high) {}
  friend bool operator==(const Span&, const Span&) = default;
};

// How something changes over a particle's life, at an even pace from value to value: "0,1,1,0".
template <class T>
struct OverLife {
  std::vector<T> values;
  T At(float share) const {  // 1 and white without any values
    if (values.empty()) return T{1};
    const float place = std::clamp(share, 0.f, 1.f) * float(values.size() - 1);
    const size_t index = size_t(place), next = std::min(index + 1, values.size() - 1);
    return Lerp(values[index], values[next], place - float(index));
  }
  friend bool operator==(const OverLife&, const OverLife&) = default;
};

// One source of particles. Lengths are the object's own units, times are seconds, angles degrees.
struct Emitter {
  RECORD(Emitter)
  std::string name;

  // How each looks
  std::vector<SpritePtr> sprites;  // sprite=icons/coin, or one by chance: sprite=icons/coin,icons/gem
  FIELD(frames, bool) = false;     // all of them one after the other, over its life
  FIELD(additive, bool) = false;   // light
  FIELD(size, Span) = 20;          // of the longer side
  FIELD(sizes, OverLife<float>);   // times `size`
  FIELD(tints, OverLife<Color>);   // each gets one of them
  FIELD(colors, OverLife<Color>);  // times its tint
  FIELD(alphas, OverLife<float>);
  FIELD(angle, Span);
  FIELD(spin, Span);           // a second
  FIELD(ahead, bool) = false;  // turned to where it flies; drawn looking to the right

  // When they come
  FIELD(delay, float) = 0;
  FIELD(duration, float) = 1;
  FIELD(loop, bool) = false;
  FIELD(warm, bool) = false;  // as if it had been on for one duration
  FIELD(burst, Span);         // at once, at the beginning of each round
  FIELD(rate, float) = 0;     // a second
  FIELD(trail, float) = 0;    // for 100 units that the object moves

  // Where, and where to
  FIELD(area, Vec2);              // around the object; "200,0" is a line
  FIELD(round, bool) = false;     // an ellipse instead of a box
  FIELD(direction, float) = 90;   // upwards
  FIELD(spread, float) = 360;     // so many degrees around it
  FIELD(outwards, bool) = false;  // away from the object instead
  FIELD(world, bool) = false;     // they stay behind when the object moves

  // How they fly
  FIELD(life, Span) = 1;
  FIELD(speed, Span);
  FIELD(gravity, float) = 0;  // gained downwards a second
  FIELD(drag, float) = 0;     // share of the speed lost in a second, roughly
  FIELD(sway, float) = 0;     // wanders sideways at up to this speed
};

// A file in content/particles: a line for each emitter, with the fields above.
//
//   coins  sprite=icons/coin burst=10..14 life=0.8..1.2 speed=300..500 spread=70 gravity=900 sizes=1,1,0
struct ParticleEffect {
  std::string name;
  std::vector<Emitter> emitters;

  // None, with a log line, if the text can't be read.
  static std::shared_ptr<const ParticleEffect> Parse(std::string name, std::string_view text);

  static void Change(Emitter& emitter, std::string_view settings);  // "life=2..3 loop=no"; throws if it can't be read
};
using ParticleEffectPtr = std::shared_ptr<const ParticleEffect>;
template <>
std::shared_ptr<const ParticleEffect> LoadAsset<ParticleEffect>(const std::string& path);

template <>
struct TypeShape<Span> : NamedShape<Span> {
  static std::string Write(const Span& value);
  static bool Read(Span& value, std::string_view text);
};
template <>
struct TypeShape<OverLife<float>> : NamedShape<OverLife<float>> {
  static std::string Write(const OverLife<float>& value);
  static bool Read(OverLife<float>& value, std::string_view text);
};
template <>
struct TypeShape<OverLife<Color>> : NamedShape<OverLife<Color>> {
  static std::string Write(const OverLife<Color>& value);
  static bool Read(OverLife<Color>& value, std::string_view text);
};

}  // namespace engine
