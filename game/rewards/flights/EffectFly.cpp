/*
 * Moves one object along a bent path to its goal, then destroys it or hands it back with its old
 * look. InitData saves that look and builds one sequence: wait, Launch, Step for each part of the
 * way, Land. Land sets off the bounce, sparks and sound, and StopAndDestroy follows after a delay.
 * Step asks for the goal each time, so a moving target is followed.
 */
#include "game/rewards/flights/EffectFly.h"

#include "engine/animation/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

void Play(const std::string& sound) {
  if (!sound.empty()) AudioManager::Instance().PlaySound(sound);
}

Ref<Image> ImageOf(const SceneObject& object) {
  const auto images = object.GetAll<Image>(true);
  return images.empty() ? nullptr : images.front();
}

// Bounces an object that flights land on. However many do at once, it comes to rest at its own size.
class LandingBounce : public Component {
 public:
  void Play() {
    // The size is read only while no bounce runs. A landing in mid-bounce would otherwise take a
    // swollen size for the resting one, and the object could grow hit by hit.
    if (!bounce_.Running()) rest_ = Object().Scale();
    bounce_.Kill();
    bounce_ =
        Sequence().Append(Scale(this, rest_ * 1.35f, 0.07f)).Append(Scale(this, rest_, 0.22f).Ease(Ease::OutBack));
  }

 private:
  Vec2 rest_;
  Tween bounce_;
};

}  // namespace

Vec2 Bezier(float t, Vec2 from, Vec2 control, Vec2 to) {
  t = std::clamp(t, 0.f, 1.f);
  // Mixing twice gives a quadratic curve. From {0, 0} by {0, 4} to {4, 4}, the middle is the mean
  // of {0, 2} and {2, 4}, which is {1, 3}.
  return Lerp(Lerp(from, control, t), Lerp(control, to, t), t);
}

void EffectFly::InitData(EffectData flight, Callback<Ref<SceneObject>> clean) {
  flight_ = std::move(flight);
  clean_ = std::move(clean);
  SceneObject& object = Object();
  ownScale_ = object.Scale();
  ownRotation_ = object.Rotation();
  if (const auto image = ImageOf(object); image && flight_.sprite) {
    ownSprite_ = image->sprite;
    ownSize_ = image->Object().Size();
    image->sprite = flight_.sprite;
    image->SetNativeSize();
    image->Object().SetSize(image->Object().Size() * flight_.scale);
  }

  if (flight_.endTrans) ScrollView::Reveal(flight_.endTrans);
  Random& looks = World::Current().looks;
  start_ = flight_.srcPos + flight_.hop;
  // With neither a point nor a target the goal is the start, so the object stays where it is.
  goal_ = flight_.destPos.value_or(start_);
  const Vec2 bend{looks.Float(-0.4f, 0.4f), looks.Float(0.2f, 0.9f)};
  control_ = flight_.control.value_or(start_ + (Goal() - start_) * bend);

  object.SetWorldPosition(flight_.srcPos);
  SetTrail(false);
  if (flight_.delay > 0) object.SetScale(0);
  if (flight_.delay > 0 && flight_.hop != Vec2{}) {
    constexpr float HopTime = 0.32f;
    // Capped at the delay, so that the hop is over when Step begins to set position and scale. A
    // delay of 0.1 gives a hop of 0.1 seconds.
    const float seconds = std::min(HopTime, flight_.delay);
    Move(this, start_, seconds, Space::World).Ease(Ease::OutCubic);
    Scale(this, ownScale_, seconds).Ease(Ease::OutBack);
  }

  // The action hangs on the tween and not on this object, so that it also comes if the object is destroyed early.
  way_ = Sequence()
             .Wait(flight_.delay)
             .Append(Callback<>(this, &EffectFly::Launch))
             .Append(Change(0, 1, flight_.time, {this, &EffectFly::Step}).Ease(flight_.ease))
             .On(this)
             .Then(this, &EffectFly::Land)
             .OnKill(std::exchange(flight_.action, {}));
}

Vec2 EffectFly::Goal() {
  // A fixed point wins over the target. The target's place is stored, because Land puts the sparks
  // at the last one known.
  if (!flight_.destPos && flight_.endTrans) goal_ = flight_.endTrans->WorldPosition();
  return goal_;  // where it was last, if it is gone
}

void EffectFly::SetTrail(bool on) {
  for (const Ref<Particles>& trail : Object().GetAll<Particles>(true)) on ? trail->Restart() : trail->Stop();
}

void EffectFly::Launch() {
  SetTrail(true);
  Play(flight_.soundFlying);
}

void EffectFly::Step(float part) {
  Object().SetWorldPosition(Bezier(part, start_, control_, Goal()));
  Object().SetScale(ownScale_ * Lerp(1, flight_.scaleTo, part));
  Object().SetRotation(ownRotation_ + flight_.spin * part);
}

void EffectFly::Land() {
  EffectManager& effects = EffectManager::Instance();
  if (flight_.endTrans) flight_.endTrans->GetOrAdd<LandingBounce>()->Play();
  if (flight_.playFeedback) effects.PlayEffectAt("vfx_Feedback_001", goal_);
  Play(flight_.soundAttach);
  if (flight_.delayDestory <= 0) return StopAndDestroy();

  SetTrail(false);
  if (const auto image = ImageOf(Object()); image && !flight_.playEndScale) {
    image->SetEnabled(false);
  } else if (image) {
    // Swelling and shrinking take 0.65 of this time, so they end before the object goes. With a
    // delay of 1 that is 0.325 seconds.
    const float seconds = std::min(0.5f, flight_.delayDestory);
    Sequence().Append(Scale(image, 1.3f, seconds * 0.25f)).Append(Scale(image, 0, seconds * 0.4f).Ease(Ease::InQuad));
  }
  After(flight_.delayDestory, [this] { StopAndDestroy(); });
}

void EffectFly::StopAndDestroy() {
  const Ref<SceneObject> object = &Object();
  if (!clean_) return object->Destroy();
  if (const auto image = ImageOf(*object)) {
    // A swell or shrink that still runs would overwrite the scale reset below.
    KillTweens(image->Object());
    image->SetEnabled(true);
    image->Object().SetScale(1);
    if (flight_.sprite) {
      image->sprite = ownSprite_;
      image->Object().SetSize(ownSize_);
    }
  }
  object->SetScale(ownScale_);
  object->SetRotation(ownRotation_);
  SceneObject::Destroy(Ref<Component>(this));  // and its tweens with it
  clean_(object);
}

}  // namespace larkmoor
