#include "engine/animation/Particles.h"
#include "engine/types/Type.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Behind Particles in a template: how this one differs from its effect's file. What isn't said stays as it is there.
//
//   Steam | Particles effect=steam | EffectVariant set="life=2..3 tints=#ffe9c8"
class EffectVariant : public Component {
 public:
  RECORD(EffectVariant)

  FIELD(emitter, std::string);  // none named: all of them
  FIELD(set, std::string);      // as in that file

  void OnWake() override {
    const auto particles = Get<Particles>();
    if (!particles) return Log::Warning("'" + Object().Path() + "' has no Particles for its variant");
    for (Emitter& one : particles->Emitters()) {
      if (emitter.empty() || one.name == emitter) ParticleEffect::Change(one, set);
    }
  }
};
REGISTER_COMPONENT(EffectVariant);

}  // namespace larkmoor
