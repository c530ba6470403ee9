/*
 * Computes easing curves from the In form of each family. Eased derives the Out and InOut forms by
 * mirroring it, which relies on the order In, Out, InOut in the enum after Linear.
 */
#include "engine/animation/Ease.h"

#include "engine/core/Math.h"

namespace engine {
namespace {

float Bounce(float t) {
  // Four parabolas with the same steepness; the added constants make them meet, at 1 where the
  // first one ends.
  constexpr float k = 7.5625f, part = 1 / 2.75f;
  if (t < part) return k * t * t;
  if (t < 2 * part) return k * (t - 1.5f * part) * (t - 1.5f * part) + 0.75f;
  if (t < 2.5f * part) return k * (t - 2.25f * part) * (t - 2.25f * part) + 0.9375f;
  return k * (t - 2.625f * part) * (t - 2.625f * part) + 0.984375f;
}

float In(Ease family, float t, float overshoot) {
  switch (family) {
    case Ease::InSine:
      return 1 - std::cos(t * Pi / 2);
    case Ease::InQuad:
      return t * t;
    case Ease::InCubic:
      return t * t * t;
    case Ease::InQuart:
      return t * t * t * t;
    case Ease::InQuint:
      return t * t * t * t * t;
    case Ease::InExpo:
      return std::exp2(10 * (t - 1));
    case Ease::InCirc:
      return 1 - std::sqrt(1 - t * t);
    case Ease::InBack:
      return t * t * ((overshoot + 1) * t - overshoot);
    case Ease::InElastic:
      return std::exp2(10 * (t - 1)) * std::cos((t - 1) * (2 * Pi / 0.3f));
    case Ease::InBounce:
      return 1 - Bounce(1 - t);
    default:
      return t;
  }
}

}  // namespace

float Eased(Ease ease, float t, float overshoot) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  if (ease == Ease::Linear) return t;
  // InOutQuad is 6, so index is 5: 5 - 2 + 1 gives 4, InQuad, and the remainder 2 selects the last
  // case.
  const int index = int(ease) - 1;
  const Ease family = Ease(index - index % 3 + 1);
  switch (index % 3) {
    case 0:
      return In(family, t, overshoot);
    case 1:
      return 1 - In(family, 1 - t, overshoot);
    default:
      // The first half is In at double speed and half height, the second its mirror image; they
      // meet at 0.5.
      return t < 0.5f ? In(family, 2 * t, overshoot) / 2 : 1 - In(family, 2 - 2 * t, overshoot) / 2;
  }
}

}  // namespace engine
