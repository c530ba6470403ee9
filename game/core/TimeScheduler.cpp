#include "game/core/TimeScheduler.h"

#include "game/core/RoutineManager.h"

namespace larkmoor {
namespace {

Routine CallLater(float delay, TimeScheduler::Task task) {
  co_await Seconds{delay};
  task();
}

}  // namespace

RoutineHandle TimeScheduler::Schedule(float delay, Task task) {
  return RoutineManager::Instance().StartRoutine(CallLater(delay, std::move(task)));
}

}  // namespace larkmoor
