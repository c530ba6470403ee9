#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class HotelLevelCollection;
struct HotelGGStep;

// What a lesson's step points at: a facility, a button of the HUD or a person.
struct LessonTarget {
  static LessonTarget Of(const HotelGGStep& step, const HotelLevelCollection& level);

  Ref<SceneObject> object{};  // none if it isn't there; a person's lies at their feet
  Callback<> tap{};           // does what a tap on it would, were there no veil
};

}  // namespace larkmoor
