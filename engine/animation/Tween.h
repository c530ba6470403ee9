#pragma once
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/animation/Ease.h"
#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"

namespace engine {

struct TweenState;

// What a tween changes: an object, or one of its components. The tween ends silently with it.
struct TweenTarget {
  TweenTarget() = default;
  template <class T>
  TweenTarget(const Ref<T>& part) : TweenTarget(Ref<Referable>(part), 0) {}
  template <class T>
    requires std::is_base_of_v<Referable, T>
  TweenTarget(T* part) : TweenTarget(Ref<Referable>(part), 0) {}
  template <class T>
    requires std::is_base_of_v<Referable, T>
  TweenTarget(T& part) : TweenTarget(&part) {}
  template <class T>  // what finds its part when asked for it
    requires std::is_convertible_v<decltype(std::declval<const T&>().Get()), Ref<Referable>>
  TweenTarget(const T& binding) : TweenTarget(binding.Get()) {}

  bool Gone() const { return given && !part; }

  bool given = false;
  Ref<Referable> part;      // as it was named
  Ref<SceneObject> object;  // the same, or the component's

 private:
  TweenTarget(Ref<Referable> part, int);
};

inline constexpr int Endless = -1;
enum class Loop { Restart, BackAndForth };

// A change that takes its time. It first moves in the frame after the call that makes it, and starts from whatever it
// then finds. It goes on while its target is hidden.
//
//   Move(card, {0, 40}, 0.3f).Ease(Ease::OutBack).Then(this, &Shop::ShowPrice);
//
// This is a handle: dropping it stops nothing, and on a finished tween all calls do nothing. Routines can wait for one:
// co_await Fade(curtain, 0, 0.5f);
class Tween {
 public:
  Tween() = default;

  // --- Settings, best in the same breath
  Tween& Delay(float seconds);
  Tween& Ease(engine::Ease ease, float overshoot = DefaultOvershoot);
  Tween& Loops(int count, Loop loop = Loop::Restart);
  Tween& Relative();                   // the goal counts from where it starts
  Tween& RealTime();                   // whatever the game's time scale
  Tween& Speed(float factor);          // at any time
  Tween& On(const TweenTarget& host);  // ends with this one, too, and is found by KillTweens for it
  Tween& Keep();                       // doesn't end when complete, so that Restart works as long as somebody holds it

  // --- Callbacks, each with an owner or without; a new one replaces the old, nullptr takes it off
  Tween& OnStep(Callback<> call);  // after each change
  Tween& Then(Callback<> call);    // when complete; never when killed before
  Tween& OnKill(Callback<> call);  // exactly once at the end, however it comes: at once when killed
  template <class T, class F>
  Tween& OnStep(T* owner, F call) {
    return OnStep(Callback<>(owner, std::move(call)));
  }
  template <class T, class F>
  Tween& Then(T* owner, F call) {
    return Then(Callback<>(owner, std::move(call)));
  }
  template <class T, class F>
  Tween& OnKill(T* owner, F call) {
    return OnKill(Callback<>(owner, std::move(call)));
  }

  // --- Control
  void Pause();
  void Play();
  void Restart();
  void Complete();  // jumps to the end, with the callbacks on the way; an endless one just goes on
  void Kill();      // leaves everything as it is now

  bool Running() const;  // not ended yet, though it may be paused

 protected:
  friend struct TweenState;
  explicit Tween(std::shared_ptr<TweenState> state) : state_(std::move(state)) {}
  std::shared_ptr<TweenState> state_;
};

// Tweens and calls in their order. Finish a tween's settings before handing it over; an endless one plays once here.
//
//   Sequence().Append(Scale(box, 1.1f, 0.16f)).Append(Scale(box, 1, 0.08f)).Append([] { Audio::PlayOnce("sfx_pop"); });
class Sequence : public Tween {
 public:
  Sequence& Append(const Tween& tween);
  Sequence& Append(Callback<> call);
  Sequence& Join(const Tween& tween);  // begins together with the one added last
  Sequence& Insert(float at, const Tween& tween);
  Sequence& Insert(float at, Callback<> call);
  Sequence& Wait(float seconds);

 private:
  TweenState* Open();
};

// Those of an object, its components' among them, or only those of one component.
void KillTweens(const TweenTarget& target);
void CompleteTweens(const TweenTarget& target);
void CompleteAllTweens();

// --- Objects. The goal is absolute, unless made Relative().
enum class Space { Anchored, Local, World };  // Position, LocalPosition or WorldPosition
Tween Move(const TweenTarget& target, Vec2 to, float seconds, Space space = Space::Anchored);
Tween MoveX(const TweenTarget& target, float to, float seconds, Space space = Space::Anchored);
Tween MoveY(const TweenTarget& target, float to, float seconds, Space space = Space::Anchored);
Tween Scale(const TweenTarget& target, Vec2 to, float seconds);
Tween Scale(const TweenTarget& target, float to, float seconds);
Tween ScaleX(const TweenTarget& target, float to, float seconds);
Tween ScaleY(const TweenTarget& target, float to, float seconds);
Tween Rotate(const TweenTarget& target, float degrees, float seconds);  // 720 turns twice
Tween Resize(const TweenTarget& target, Vec2 to, float seconds);

// From where it is through all the points, at an even pace. Smooth draws one round line through them; Bezier takes them
// in threes: two that pull, one to reach.
enum class Curve { Straight, Smooth, Bezier };
Tween MoveAlong(const TweenTarget& target, std::vector<Vec2> points, float seconds, Curve curve = Curve::Smooth,
                Space space = Space::Anchored);

// Trembles around its place, and comes to rest there even when killed. Others may move it meanwhile.
Tween Shake(const TweenTarget& target, float seconds, float strength = 10, int times = 10);
// Swings by that much and back to where it was, ever less.
Tween PunchPosition(const TweenTarget& target, Vec2 by, float seconds, int times = 5);
Tween PunchScale(const TweenTarget& target, float by, float seconds, int times = 5);
Tween PunchRotation(const TweenTarget& target, float degrees, float seconds, int times = 5);

// --- What they show
Tween Tint(const TweenTarget& target, const Color& to, float seconds);
Tween Fade(const TweenTarget& target, float alpha,
           float seconds);  // the object's group if it has one, else its graphic
Tween FillTo(const TweenTarget& image, float part, float seconds);
Tween SlideTo(const TweenTarget& slider, float value, float seconds);  // its listeners hear every step
Tween ScrollTo(const TweenTarget& scrollView, Vec2 position, float seconds);
Tween TypeText(const TweenTarget& label, std::string text, float seconds);  // letter by letter, markup at once

// --- Numbers. They end with the callback's owner, if it has one.
Tween Change(float from, float to, float seconds, Callback<float> set);
Tween Count(int64_t from, int64_t to, float seconds, Callback<int64_t> set);  // called only when it changes

// Calls after so many seconds of game time; 0: in the next frame.
Tween Delayed(float seconds, Callback<> call);

}  // namespace engine
