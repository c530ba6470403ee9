#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Routine.h"

namespace larkmoor {
using namespace engine;

// Calls `task` once, after `delay` seconds of game time, whatever is shown by then. With an owner it ends with that:
//
//   TimeScheduler::Schedule(0.3f, {this, &FurnitureCell::PlayUnlock});
class TimeScheduler {
 public:
  using Task = Callback<>;
  static RoutineHandle Schedule(float delay, Task task);
  static void Stop(RoutineHandle handle) { handle.Stop(); }
};

}  // namespace larkmoor
