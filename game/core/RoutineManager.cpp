#include "game/core/RoutineManager.h"

namespace larkmoor {
namespace {

struct RoutineHost : Component {};

}  // namespace

void RoutineManager::Init() {
  host_ = SceneObject::Create(TypeName<RoutineManager>(), &World::Current().Persistent())->Add<RoutineHost>();
}

void RoutineManager::Release() {
  if (host_) host_->Object().DestroyNow();
}

RoutineHandle RoutineManager::StartRoutine(Routine routine) {
  return host_ ? host_->Start(std::move(routine)) : RoutineHandle();
}

void RoutineManager::StopAllRoutines() {
  if (host_) host_->StopRoutines();
}

}  // namespace larkmoor
