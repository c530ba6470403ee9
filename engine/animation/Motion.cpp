/*
 * Steps the tweens first and the animators after them, in the run that the constructor joins to
 * the world's Motion phase. One Motion may exist at a time, and Current() hands it out. Both loops
 * fix their count beforehand and go by index, because what they call may lengthen the lists; what
 * is done drops out in a second pass.
 */
#include "engine/animation/Motion.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TweenState.h"
#include "engine/core/World.h"

namespace engine {
namespace {

Motion* current = nullptr;

}  // namespace

Motion::Motion(World& world) : world_(world) {
  if (current) throw std::logic_error("there is already something that moves tweens");
  current = this;
  world.Join(Phase::Motion, "tweens and animators", [this] { Run(); });
}

Motion::~Motion() { current = nullptr; }

Motion* Motion::Current() { return current; }

void Motion::Run() {
  RunTweens();
  RunAnimators();
}

void Motion::RunAnimators() {
  const int64_t frame = world_.clock.Frame();
  const double delta = world_.clock.Delta();
  for (size_t i = 0, count = animators_.size(); i < count; ++i) {
    Animator* animator = animators_[i].Get();
    // One whose since_ is this frame waits for the next, and a speed below 0 counts as 0.
    if (animator && animator->since_ != frame) animator->Move(delta * std::max(animator->speed, 0.f));
  }
  std::erase_if(animators_, [](const Ref<Animator>& ref) {
    Animator* animator = ref.Get();
    if (animator && animator->Busy()) return false;
    if (animator) animator->listed_ = false;
    return true;
  });
}

void Motion::RunTweens() {
  const Clock& clock = world_.clock;
  size_t left = 0;
  // What callbacks start meanwhile joins at the end and waits for the next frame.
  for (size_t i = 0, count = tweens_.size(); i < count; ++i) {
    // Refers to the state itself, not to its slot, so it holds when a callback makes the vector
    // grow.
    TweenState& tween = *tweens_[i];
    if (tween.nested || tween.dead) continue;
    if (tween.Gone()) {
      tween.Kill();
    } else if (tween.kept && tween.Complete()) {
      if (tweens_[i].use_count() == 1) tween.Kill();  // nobody is left to restart it
    } else if (!tween.paused && tween.bornIn != clock.Frame()) {
      const double step = (tween.realTime ? clock.RealDelta() : clock.Delta()) * tween.speed;
      if (step > 0 || tween.at < 0) tween.GoTo(std::max(tween.at, 0.0) + step);
    }
  }
  // What the ended ones hold may do anything as it goes, so it goes last.
  std::vector<std::shared_ptr<TweenState>> ended;
  for (auto& tween : tweens_) {
    if (tween->nested || tween->dead) {
      ended.push_back(std::move(tween));
    } else {
      // Those that go on close up in their old order; the emptied slots gather behind left and are
      // cut off.
      std::swap(tweens_[left++], tween);
    }
  }
  tweens_.resize(left);
  for (const auto& tween : ended) {
    if (tween->dead) tween->Release();
  }
}

}  // namespace engine
