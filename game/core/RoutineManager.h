#pragma once
#include "game/core/Manager.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// Runs routines that must outlive the window or scene that starts them.
class RoutineManager : public GlobalSystem<RoutineManager> {
 public:
  RoutineHandle StartRoutine(Routine routine);
  void StopAllRoutines();

  void Init() override;
  void Release() override;

 private:
  Ref<Component> host_;
};

}  // namespace larkmoor
