#include "engine/animation/Particles.h"
#include "engine/types/Type.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Behind Particles in a template: how this one differs from its effect's file. What isn't said stays as it is there.
//
//   Steam | Particles effect=steam | EffectVariant life=2..3 tints=#ffe9c8
class EffectVariant : public Component {
 public:
  RECORD(EffectVariant)

  FIELD(emitter, std::string);  // none named: all of them
  FIELD(size, Span) = Unsaid;
  FIELD(life, Span) = Unsaid;
  FIELD(speed, Span) = Unsaid;
  FIELD(burst, Span) = Unsaid;
  FIELD(rate, float) = Unsaid;
  FIELD(delay, float) = Unsaid;
  FIELD(spread, float) = Unsaid;
  FIELD(tints, OverLife<Color>);
  FIELD(sprite, SpritePtr);

  void OnWake() override {
    const auto particles = Get<Particles>();
    if (!particles) return Log::Warning("'" + Object().Path() + "' has no Particles for its variant");
    for (Emitter& one : particles->Emitters()) {
      if (emitter.empty() || one.name == emitter) Cover(one);
    }
  }

 private:
  static constexpr float Unsaid = -1;

  void Cover(Emitter& one) const {
    const auto take = []<class T>(T& setting, const T& value) {
      if (value != T(Unsaid)) setting = value;
    };
    take(one.size, size);
    take(one.life, life);
    take(one.speed, speed);
    take(one.burst, burst);
    take(one.rate, rate);
    take(one.delay, delay);
    take(one.spread, spread);
    if (!tints.values.empty()) one.tints = tints;
    if (sprite) one.sprites = {sprite};
  }
};
REGISTER_COMPONENT(EffectVariant);

}  // namespace larkmoor
