/*
 * Builds the ready-made tweens for objects, their components and plain numbers. The usual way is a
 * starter handed to TweenState::Start: it notes the value found when it runs and returns a step
 * function that writes the value for a given t. Towards and TowardsIn do this for plain goals,
 * Swing for offsets that cancel out, and Line measures the paths of MoveAlong. Where a step
 * function tests for t == 1, it writes the goal itself, since interpolation may miss it by
 * rounding.
 */
#include <utility>

#include "engine/animation/AnimatedValue.h"
#include "engine/animation/Tween.h"
#include "engine/animation/TweenState.h"
#include "engine/core/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

// A value of an object goes from what it is to what it shall be, and ends on exactly that.
template <class V, class Get, class Set>
Tween Towards(const TweenTarget& target, V to, float seconds, Get get, Set set) {
  // The start is read inside the starter, not when the tween is made, so the motion sets off from
  // wherever the object is by then. With relative set, the goal counts from there: from 100, a to
  // of 50 gives 150.
  return TweenState::Start(target, seconds, [=, object = target.object.Get()](bool relative) -> TweenState::Apply {
    if (!object) return {};
    const V from = get(*object), goal = relative ? from + to : to;
    return [=](float t) { set(*object, t == 1 ? goal : Lerp(from, goal, t)); };
  });
}

Vec2 PositionIn(const SceneObject& object, Space space) {
  if (space == Space::World) return object.WorldPosition();
  return space == Space::Local ? object.LocalPosition() : object.Position();
}

void SetPositionIn(SceneObject& object, Space space, Vec2 position) {
  if (space == Space::World) {
    object.SetWorldPosition(position);
  } else if (space == Space::Local) {
    object.SetLocalPosition(position);
  } else {
    object.SetPosition(position);
  }
}

}  // namespace

Tween Move(const TweenTarget& target, Vec2 to, float seconds, Space space) {
  return Towards(
      target, to, seconds, [=](SceneObject& o) { return PositionIn(o, space); },
      [=](SceneObject& o, Vec2 position) { SetPositionIn(o, space, position); });
}
Tween MoveX(const TweenTarget& target, float to, float seconds, Space space) {
  return Towards(
      target, to, seconds, [=](SceneObject& o) { return PositionIn(o, space).x; },
      [=](SceneObject& o, float x) {
        // The other axis is read afresh at each step, so a MoveY on the same object can run
        // meanwhile without either undoing the other.
        SetPositionIn(o, space, {x, PositionIn(o, space).y});
      });
}
Tween MoveY(const TweenTarget& target, float to, float seconds, Space space) {
  return Towards(
      target, to, seconds, [=](SceneObject& o) { return PositionIn(o, space).y; },
      [=](SceneObject& o, float y) {
        SetPositionIn(o, space, {PositionIn(o, space).x, y});
      });
}
Tween Scale(const TweenTarget& target, Vec2 to, float seconds) {
  return Towards(
      target, to, seconds, [](SceneObject& o) { return o.Scale(); },
      [](SceneObject& o, Vec2 scale) { o.SetScale(scale); });
}
Tween Scale(const TweenTarget& target, float to, float seconds) { return Scale(target, Vec2{to, to}, seconds); }
Tween ScaleX(const TweenTarget& target, float to, float seconds) {
  return Towards(
      target, to, seconds, [](SceneObject& o) { return o.Scale().x; },
      [](SceneObject& o, float x) {
        o.SetScale({x, o.Scale().y});
      });
}
Tween ScaleY(const TweenTarget& target, float to, float seconds) {
  return Towards(
      target, to, seconds, [](SceneObject& o) { return o.Scale().y; },
      [](SceneObject& o, float y) {
        o.SetScale({o.Scale().x, y});
      });
}
// Runs through the plain numbers and doesn't look for the shorter way: with Rotation() at 350, a
// goal of 10 turns back by 340 degrees.
Tween Rotate(const TweenTarget& target, float degrees, float seconds) {
  return Towards(
      target, degrees, seconds, [](SceneObject& o) { return o.Rotation(); },
      [](SceneObject& o, float rotation) { o.SetRotation(rotation); });
}
Tween Resize(const TweenTarget& target, Vec2 to, float seconds) {
  return Towards(
      target, to, seconds, [](SceneObject& o) { return o.Size(); }, [](SceneObject& o, Vec2 size) { o.SetSize(size); });
}

// --- Lines

namespace {

// A path as a chain of straight pieces, measured as it grows, so that At goes along it at an even
// pace however far apart the points are. At needs two points or more.
struct Line {
  std::vector<Vec2> points;
  std::vector<float> lengths;  // from the start to each of them

  void Add(Vec2 point) {
    lengths.push_back(points.empty() ? 0 : lengths.back() + (point - points.back()).Length());
    points.push_back(point);
  }
  Vec2 At(float t) const {  // may lie outside of 0 to 1: then straight on
    const float length = t * lengths.back();
    // Leaving out the first and last length keeps i on a real piece, even for t below 0 or above
    // 1. For lengths 0, 30, 40 and t 0.5, the length 20 gives i = 1 and two thirds of the first
    // piece.
    auto next = std::upper_bound(lengths.begin() + 1, lengths.end() - 1, length);
    const size_t i = size_t(next - lengths.begin());
    const float part = lengths[i] - lengths[i - 1];
    return part > 0 ? Lerp(points[i - 1], points[i], (length - lengths[i - 1]) / part) : points[i];
  }
};

constexpr int StepsBetween = 16;

// A Catmull-Rom curve: it passes through the points themselves and takes its direction from their
// neighbours. At the ends of the path the missing neighbour is the other point mirrored, as in a *
// 2 - b.
Vec2 SmoothPoint(const std::vector<Vec2>& p, size_t i, float t) {  // from p[i] to p[i + 1]
  const Vec2 a = p[i], b = p[i + 1], before = i > 0 ? p[i - 1] : a * 2 - b,
             after = i + 2 < p.size() ? p[i + 2] : b * 2 - a;
  return 0.5f * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * (t * t) +
                 (3 * a - before - 3 * b + after) * (t * t * t));
}

Vec2 BezierPoint(const Vec2* p, float t) {
  const float u = 1 - t;
  return p[0] * (u * u * u) + p[1] * (3 * u * u * t) + p[2] * (3 * u * t * t) + p[3] * (t * t * t);
}

// Neighbouring curves share an end, so a Bezier curve takes four points but moves on by three.
// Steps 1 to 15 are computed, while the ends are added as given and met exactly. Three points on a
// smooth path make 1 + 2 * 16 = 33.
Line Draw(const std::vector<Vec2>& points, Curve curve) {
  Line line;
  line.Add(points[0]);
  const size_t stride = curve == Curve::Bezier ? 3 : 1;
  for (size_t i = 0; i + stride < points.size(); i += stride) {
    for (int step = 1; step < StepsBetween && curve != Curve::Straight; ++step) {
      const float t = float(step) / StepsBetween;
      line.Add(curve == Curve::Bezier ? BezierPoint(&points[i], t) : SmoothPoint(points, i, t));
    }
    line.Add(points[i + stride]);
  }
  return line;
}

}  // namespace

// The object's position becomes the first point, so points holds two handles and an end for each
// Bezier curve; five points can't be split so and are taken as Curve::Smooth. Relative points
// count from the start, not from one another: from x = 100, 10 and 20 lead to 110 and 120.
Tween MoveAlong(const TweenTarget& target, std::vector<Vec2> points, float seconds, Curve curve, Space space) {
  if (curve == Curve::Bezier && points.size() % 3) {
    Log::Warning("a Bezier path needs its points in threes, but has " + std::to_string(points.size()));
    curve = Curve::Smooth;
  }
  return TweenState::Start(target, seconds, [=, object = target.object.Get()](bool relative) -> TweenState::Apply {
    if (!object || points.empty()) return {};
    const Vec2 from = PositionIn(*object, space);
    std::vector<Vec2> all{from};
    for (Vec2 point : points) all.push_back(relative ? from + point : point);
    return [=, line = Draw(all, curve)](float t) {
      SetPositionIn(*object, space, t == 1 ? line.points.back() : line.At(t));
    };
  });
}

// --- Swings

namespace {

// Adds an offset that is nothing again at the end, so that several of them and other tweens don't disturb each other.
template <class V, class Get, class Set, class Offset>
Tween Swing(const TweenTarget& target, float seconds, Get get, Set set, Offset offsetAt) {
  Tween tween = TweenState::Start(target, seconds, [=, object = target.object.Get()](bool) -> TweenState::Apply {
    if (!object) return {};
    return [=, last = V{}](float t) mutable {
      // Each step adds the change since the last one instead of writing an absolute value. Offsets
      // of 5, 3 and then 0 move the object by 5, -2 and -3, which cancels out, while what others
      // did in between stays.
      const V offset = t < 1 ? V(offsetAt(t)) : V{};
      set(*object, get(*object) + offset - last);
      last = offset;
    };
  });
  if (auto& state = TweenState::Of(tween)) state->settles = true;
  return tween.Ease(Ease::Linear);
}

constexpr auto Position = [](SceneObject& o) { return o.Position(); };
constexpr auto SetPosition = [](SceneObject& o, Vec2 position) { o.SetPosition(position); };

// Each of the times is half a sine wave, so the sides alternate, and 1 - t wears it down: with 4
// times, the sine's first peak at t 0.125 reaches 0.875.
float Fading(float t, int times) { return std::sin(t * Pi * float(times)) * (1 - t); }

}  // namespace

// The stops are drawn when the tween is made, and their reach shrinks evenly: strength 20 and 4
// times give 15, 10 and 5 in random directions, with zero at either end. With times of 1 or less
// nothing moves.
Tween Shake(const TweenTarget& target, float seconds, float strength, int times) {
  std::vector<Vec2> stops{{}};
  for (int i = 1; i < times; ++i) {
    const float angle = World::Current().looks.Float(0, 2 * Pi), reach = strength * (1 - float(i) / float(times));
    stops.push_back({std::cos(angle) * reach, std::sin(angle) * reach});
  }
  stops.push_back({});
  return Swing<Vec2>(target, seconds, Position, SetPosition, [=](float t) {
    const float place = t * float(stops.size() - 1);
    // Swing asks for offsets below t 1 only, so i stays short of the last index and stops[i + 1]
    // exists.
    const size_t i = size_t(place);
    return Lerp(stops[i], stops[i + 1], place - float(i));
  });
}
Tween PunchPosition(const TweenTarget& target, Vec2 by, float seconds, int times) {
  return Swing<Vec2>(target, seconds, Position, SetPosition, [=](float t) { return by * Fading(t, times); });
}
Tween PunchScale(const TweenTarget& target, float by, float seconds, int times) {
  return Swing<Vec2>(
      target, seconds, [](SceneObject& o) { return o.Scale(); }, [](SceneObject& o, Vec2 scale) { o.SetScale(scale); },
      [=](float t) {
        return Vec2{by, by} * Fading(t, times);
      });
}
Tween PunchRotation(const TweenTarget& target, float degrees, float seconds, int times) {
  return Swing<float>(
      target, seconds, [](SceneObject& o) { return o.Rotation(); },
      [](SceneObject& o, float rotation) { o.SetRotation(rotation); },
      [=](float t) { return degrees * Fading(t, times); });
}

// --- What they show

namespace {

// The component that was named, or the object's own of this class.
template <class T>
Ref<T> PartOf(const TweenTarget& target) {
  // The callers look the component up as the tween is made, not when it starts. With neither
  // component nor object the reference is empty, without a log line.
  auto part = target.part.As<T>();
  if (!part && target.object) part = target.object->Get<T>();
  if (!part && target.object) Log::Warning("'" + target.object->Path() + "' has no " + TypeName<T>() + " to change");
  return part;
}

template <class T, class V, class Get, class Set>
Tween TowardsIn(const TweenTarget& target, V to, float seconds, Get get, Set set) {
  return TweenState::Start(target, seconds, [=, part = PartOf<T>(target)](bool relative) -> TweenState::Apply {
    if (!part) return {};
    const V from = get(*part), goal = relative ? from + to : to;
    return [=](float t) {
      if (part) set(*part, t == 1 ? goal : Lerp(from, goal, t));
    };
  });
}

}  // namespace

Tween Tint(const TweenTarget& target, const Color& to, float seconds) {
  return TweenState::Start(target, seconds, [=, graphic = PartOf<Graphic>(target)](bool) -> TweenState::Apply {
    if (!graphic) return {};
    return [=, from = graphic->color](float t) {
      if (graphic) graphic->color = t == 1 ? to : Lerp(from, to, t);
    };
  });
}

Tween Fade(const TweenTarget& target, float alpha, float seconds) {
  return TweenState::Start(target, seconds, [=](bool) -> TweenState::Apply {
    // Looked up when the starter runs, unlike PartOf. The value is reached through a pointer, so
    // each step asks for the owner before it writes.
    const Opacity opacity = Opacity::Of(target.part);
    if (!opacity.owner) {
      if (target.object) Log::Warning("'" + target.object->Path() + "' has nothing to fade: give it a CanvasGroup");
      return {};
    }
    return [=, from = *opacity.value](float t) {
      if (opacity.owner) *opacity.value = t == 1 ? alpha : Lerp(from, alpha, t);
    };
  });
}

Tween FillTo(const TweenTarget& image, float part, float seconds) {
  return TowardsIn<Image>(
      image, part, seconds, [](Image& i) { return i.fillAmount; }, [](Image& i, float fill) { i.fillAmount = fill; });
}
Tween SlideTo(const TweenTarget& slider, float value, float seconds) {
  return TowardsIn<Slider>(
      slider, value, seconds, [](Slider& s) { return s.value; }, [](Slider& s, float v) { s.SetValue(v); });
}
Tween ScrollTo(const TweenTarget& scrollView, Vec2 position, float seconds) {
  return TowardsIn<ScrollView>(
      scrollView, position, seconds, [](ScrollView& s) { return s.Position(); },
      [](ScrollView& s, Vec2 p) { s.SetPosition(p); });
}

// The text is set and letters goes to 0 at once, even if the tween starts later. LetterCount is
// asked for at each step and the result rounded down: of 10 letters, t 0.35 gives 3.
Tween TypeText(const TweenTarget& label, std::string text, float seconds) {
  auto part = PartOf<Text>(label);
  if (part) {
    part->SetText(std::move(text));
    part->letters = 0;
  }
  return TweenState::Start(label, seconds,
                           [part](bool) -> TweenState::Apply {
                             return [part](float t) {
                               if (part) part->letters = t == 1 ? -1 : int(t * float(part->LetterCount()));
                             };
                           })
      .Ease(Ease::Linear);
}

// --- Numbers

namespace {

template <class... Args>
Tween OnOwnerOf(const Callback<Args...>& call, Tween tween) {
  if (!(call.Owner() == Ref<Referable>())) tween.On(call.Owner());
  return tween;
}

}  // namespace

Tween Change(float from, float to, float seconds, Callback<float> set) {
  return OnOwnerOf(set, TweenState::Start({}, seconds, [=](bool) -> TweenState::Apply {
                     return [=](float t) { set(t == 1 ? to : Lerp(from, to, t)); };
                   }));
}

// Calls set when the whole number changes, not at each step. last begins empty, so the first step
// reports in any case. From 0 to 10, t 0.26 gives 2.6, rounded to 3.
Tween Count(int64_t from, int64_t to, float seconds, Callback<int64_t> set) {
  return OnOwnerOf(set, TweenState::Start({}, seconds, [=](bool) -> TweenState::Apply {
                     return [=, last = std::optional<int64_t>()](float t) mutable {
                       const int64_t now = t == 1 ? to : from + std::llround(double(to - from) * t);
                       if (std::exchange(last, now) != now) set(now);
                     };
                   }));
}

// A tween without a starter changes nothing and just lets the time pass before call.
Tween Delayed(float seconds, Callback<> call) { return TweenState::Start({}, seconds).Then(std::move(call)); }

}  // namespace engine
