#pragma once
#include "engine/core/Routine.h"

namespace larkmoor {
using engine::Routine;
using engine::Until;

// Time that only passes in thought. Whatever waits for it is asked once in every Step.
struct RehearsalTime {
  static constexpr float Step = 0.1f;  // seconds
  float now = 0;
  Until Pass(float seconds) const {
    return {[this, end = now + seconds] { return now > end - Step / 2; }};
  }
};

}  // namespace larkmoor
