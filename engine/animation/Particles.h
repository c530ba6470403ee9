#pragma once
#include <vector>

#include "engine/animation/ParticleEffect.h"
#include "engine/animation/SpriteBatch.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows an effect around its object's pivot, from the beginning each time that it is shown. Only what is drawn moves,
// and chance comes from World::looks, so the game goes the same way with and without it.
class Particles : public Graphic {
 public:
  RECORD(Particles, Graphic)
  Particles();

  FIELD(effect, ParticleEffectPtr);
  FIELD(scale, float) = 1;  // 0.01 in the world, outside of canvases
  FIELD(speed, float) = 1;

  // Its own copy of what the effect says, to be changed at will; best while hidden or before a restart.
  std::vector<Emitter>& Emitters();
  void Restart();
  void Stop();  // those on their way fly on
  bool Finished() const;

  void OnEnable() override { Restart(); }
  void Draw(const Painting& painting) override;
  Rect Area() const override;  // around those that fly now

 private:
  struct Particle {
    Vec2 at, velocity;
    float age = 0, life, size, angle, spin, sway;
    Color tint;
    int sprite;
  };
  struct Source {
    float age = 0;  // below 0: delayed
    float due = 0;  // parts of the next one
    bool begun = false;
    std::vector<Particle> particles;
  };
  void Notice();
  void Advance();
  static void Step(const Emitter& emitter, Source& source, float seconds, Vec2 origin);
  static void Fly(const Emitter& emitter, Source& source, float seconds, Vec2 shift);
  static void Emit(const Emitter& emitter, Source& source, Vec2 around);

  ParticleEffectPtr shown_;
  std::vector<Emitter> emitters_;
  std::vector<Source> sources_;  // one for each emitter
  bool fresh_ = true, stopped_ = false;
  double time_ = 0;
  Vec2 place_;  // in the world, when it was last drawn
  SpriteBatch batch_{SpriteBatch::Order::Any};
};

}  // namespace engine
