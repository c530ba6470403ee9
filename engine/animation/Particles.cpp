/*
 * Simulates and draws the particles of an effect. Draw drives it: Notice takes over a changed
 * effect, Advance splits the time since the last drawing into short steps, and Step lets the
 * living particles fly before it emits new ones. Particles are kept in the effect's own units
 * around the object, and scale comes in when they are drawn or measured. sources_ runs parallel to
 * emitters_ and is rebuilt after a restart or when their counts differ.
 */
#include "engine/animation/Particles.h"

#include "engine/core/World.h"
#include "engine/render/DrawList.h"
#include "engine/render/Material.h"

namespace engine {
namespace {

constexpr size_t MostParticles = 400;  // of one emitter
// Together they allow 20 steps for the time between two drawings, however long it was.
constexpr float LongestStep = 0.05f, LongestGap = 1;

Random& Looks() { return World::Current().looks; }
float Pick(const Span& span) { return Looks().Float(span.low, span.high); }
Vec2 Towards(float degrees) { return {std::cos(degrees * (Pi / 180)), std::sin(degrees * (Pi / 180))}; }

}  // namespace

REGISTER_COMPONENT(Particles);

Particles::Particles() {
  overflows_ = true;
  touchable = false;
}

void Particles::Notice() {
  if (effect == shown_) return;
  shown_ = effect;
  emitters_ = effect ? effect->emitters : std::vector<Emitter>();
  Restart();
}

std::vector<Emitter>& Particles::Emitters() {
  // Takes in a new effect first, or the next Draw would do so and overwrite the caller's changes.
  Notice();
  return emitters_;
}

void Particles::Restart() {
  fresh_ = true;
  stopped_ = false;
  sources_.clear();
}

void Particles::Stop() { stopped_ = true; }

bool Particles::Finished() const {
  for (size_t i = 0; i < sources_.size(); ++i) {
    const bool emits = !stopped_ && (emitters_[i].loop || sources_[i].age < emitters_[i].duration);
    if (emits || !sources_[i].particles.empty()) return false;
  }
  // Without sources nothing has been drawn since the restart, so a fresh effect isn't finished
  // yet; with no effect there is nothing to wait for.
  return !fresh_ || !effect;
}

void Particles::Advance() {
  const double now = GameClock().Time();
  const float seconds = std::min(float(now - time_) * speed, LongestGap);
  // Where the object was before, seen from where it is now.
  const Vec2 origin = Object().WorldToLocal(place_) / scale;
  time_ = now;
  place_ = Object().WorldPosition();
  if (std::exchange(fresh_, false) || sources_.size() != emitters_.size()) {
    sources_.assign(emitters_.size(), {});
    for (size_t i = 0; i < emitters_.size(); ++i) {
      sources_[i].age = -emitters_[i].delay;
      for (float time = emitters_[i].warm ? emitters_[i].duration : 0; time > 0; time -= LongestStep)
        Step(emitters_[i], sources_[i], LongestStep, {});
      // A step of no length lets a burst without delay show in the very first drawing.
      Step(emitters_[i], sources_[i], 0, {});
    }
    return;
  }
  const int steps = int(std::ceil(seconds / LongestStep));
  for (int step = 0; step < steps; ++step) {
    for (size_t i = 0; i < emitters_.size(); ++i)
      Step(emitters_[i], sources_[i], seconds / float(steps), origin / float(steps));
  }
}

void Particles::Step(const Emitter& emitter, Source& source, float seconds, Vec2 origin) {
  Fly(emitter, source, seconds, emitter.world ? origin : Vec2());
  const float before = source.age, duration = std::max(emitter.duration, 0.01f);
  source.age += seconds;
  if (source.age < 0) return;
  // A new round begins when the number of whole durations grows: with a duration of 1, going from
  // 0.98 to 1.03 bursts again.
  const bool again = emitter.loop && std::floor(source.age / duration) > std::floor(std::max(before, 0.f) / duration);
  if (!std::exchange(source.begun, true) || again) {
    for (int i = int(std::lround(Pick(emitter.burst))); i > 0; --i) Emit(emitter, source, {});
  }
  // Tests before, not the new age, so the step that crosses the end still emits.
  if (!emitter.loop && before >= duration) return;
  // Parts carry over: a rate of 30 over 0.05 seconds gives 1.5, so one comes now and 0.5 waits.
  // World particles are strewn along the way the object took, not bunched at its end.
  source.due += emitter.rate * seconds + emitter.trail * origin.Length() / 100;
  for (; source.due >= 1; source.due -= 1) Emit(emitter, source, emitter.world ? origin * Looks().Float() : Vec2());
}

void Particles::Fly(const Emitter& emitter, Source& source, float seconds, Vec2 shift) {
  const float kept = std::exp(-emitter.drag * seconds);
  for (Particle& particle : source.particles) {
    particle.age += seconds;
    particle.velocity.y -= emitter.gravity * seconds;
    particle.velocity = particle.velocity * kept;
    particle.at += particle.velocity * seconds + shift;
    particle.at.x += std::sin(particle.sway + particle.age * 4) * emitter.sway * seconds;
    particle.angle += particle.spin * seconds;
  }
  // Draw relies on this: with age below life, share stays below 1 and the frame index within
  // sprites.
  std::erase_if(source.particles, [](const Particle& particle) { return particle.age >= particle.life; });
}

void Particles::Emit(const Emitter& emitter, Source& source, Vec2 around) {
  if (source.particles.size() >= MostParticles) return;
  Random& looks = Looks();
  Vec2 place{looks.Float(-0.5f, 0.5f), looks.Float(-0.5f, 0.5f)};
  // The root spreads them evenly over the disc; without it they would crowd in the middle. Halved,
  // because area is the full width.
  if (emitter.round) place = Towards(looks.Float(0, 360)) * (std::sqrt(looks.Float()) / 2);
  place = place * emitter.area;
  float direction = emitter.direction + looks.Float(-0.5f, 0.5f) * emitter.spread;
  // Replaces the spread as well. Right at the centre there is no way out, so direction stays as
  // drawn.
  if (emitter.outwards && place != Vec2()) direction = std::atan2(place.y, place.x) * (180 / Pi);
  Particle particle;
  particle.at = around + place;
  particle.velocity = Towards(direction) * Pick(emitter.speed);
  particle.life = std::max(Pick(emitter.life), 0.01f);
  particle.size = Pick(emitter.size);
  particle.angle = Pick(emitter.angle);
  particle.spin = Pick(emitter.spin);
  particle.sway = looks.Float(0, 2 * Pi);
  const auto& tints = emitter.tints.values;
  if (!tints.empty()) particle.tint = tints[size_t(looks.Int(0, int64_t(tints.size())))];
  particle.sprite = int(looks.Int(0, int64_t(emitter.sprites.size())));
  source.particles.push_back(particle);
}

void Particles::Draw(const Painting& painting) {
  Notice();
  if (emitters_.empty()) return;
  Advance();
  const Affine toCanvas = painting.toCanvas * Affine{scale, 0, 0, scale, 0, 0};
  const Color tinted = color * painting.tint;
  for (size_t i = 0; i < emitters_.size(); ++i) {
    const Emitter& emitter = emitters_[i];
    batch_.Clear();
    for (const Particle& particle : sources_[i].particles) {
      const float share = particle.age / particle.life;
      const size_t frame = emitter.frames ? size_t(share * float(emitter.sprites.size())) : size_t(particle.sprite);
      const Sprite* sprite = frame < emitter.sprites.size() ? emitter.sprites[frame].get() : nullptr;
      // The size is meant for the longer side: at size 20, a sprite of 64 by 32 is scaled by 20 /
      // 64 and comes out 20 by 10. The 1 keeps the division from meeting a 0.
      const float length = sprite ? std::max({sprite->size.x, sprite->size.y, 1.f}) : 1;
      const float size = particle.size * emitter.sizes.At(share) / length;
      const float angle =
          particle.angle + (emitter.ahead ? std::atan2(particle.velocity.y, particle.velocity.x) * (180 / Pi) : 0);
      Color paint = particle.tint * emitter.colors.At(share) * tinted;
      paint.a *= emitter.alphas.At(share);
      if (size > 0 && paint.a > 0) batch_.Add(sprite, toCanvas * Affine::Of(particle.at, angle, {size, size}), paint);
    }
    batch_.Draw(painting.list, emitter.additive ? Material::Additive : Material::Normal);
  }
}

Rect Particles::Area() const {
  // Starts inside out, so without particles low.x stays above high.x and a default Rect is
  // returned.
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (const Source& source : sources_) {
    for (const Particle& particle : source.particles) {
      const Vec2 reach{particle.size / 2, particle.size / 2}, from = particle.at - reach, to = particle.at + reach;
      low = {std::min(low.x, from.x), std::min(low.y, from.y)};
      high = {std::max(high.x, to.x), std::max(high.y, to.y)};
    }
  }
  return low.x > high.x ? Rect()
                        : Rect{low.x * scale, low.y * scale, (high.x - low.x) * scale, (high.y - low.y) * scale};
}

}  // namespace engine
