#pragma once
#include <string_view>

#include "game/rewards/flights/EffectData.h"

// Several copies of an effect that leave together on one bow, and land one after the other.
namespace larkmoor::TransformFly {

enum class ControlType { Left, Right };  // the side to which the bow bends

struct FlyData {
  int objCount = 3;
  float duration = 0.5f;  // of the first; each further one takes 0.15 seconds more
  bool scaleAnimate = false;
  float scaleTo = 1;
  ControlType controlType = ControlType::Left;
};

// `way` says from where to where, and within what. `landed` hears of each copy, 0 first. Returns when all is over.
float FlyToTarget(std::string_view effect, const EffectData& way, const FlyData& data, Callback<int> landed = {});

}  // namespace larkmoor::TransformFly
