#pragma once
#include "engine/types/Record.h"

namespace engine {

// How a movement spreads over its time: In starts gently, Out ends gently. Back shoots past the end, Elastic swings
// around it, Bounce falls on it.
// clang-format off
ENUM(Ease,
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InBack, OutBack, InOutBack,
  InElastic, OutElastic, InOutElastic,
  InBounce, OutBounce, InOutBounce)
// clang-format on

inline constexpr Ease DefaultEase = Ease::OutQuad;
inline constexpr float DefaultOvershoot = 1.70158f;  // a tenth of the way

// From 0 to 1, exactly so at both ends. Only Back asks for the overshoot.
float Eased(Ease ease, float time, float overshoot = DefaultOvershoot);

}  // namespace engine
