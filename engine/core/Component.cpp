/*
 * Drives a component's hooks from its state. Refresh compares what should hold now with awake_ and
 * running_ and calls the hooks for the difference, so a repeated call with nothing changed calls
 * none. A component that begins to run enters the world's update lists if it has started before,
 * else the toStart_ queue. Teardown sends a dead component through Refresh once more and then
 * hands its self_ to the world's dead_ list.
 */
#include "engine/core/Component.h"

#include <map>

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"

namespace engine {
namespace {

// Built at first use, so that static initialisers in other files, such as those of
// REGISTER_COMPONENT, find the map ready in whatever order they run.
auto& Registered() {
  static std::map<std::string, const ComponentClass*, std::less<>> classes;
  return classes;
}

}  // namespace

const ComponentClass* ComponentClass::Find(std::string_view name) {
  auto found = Registered().find(name);
  return found == Registered().end() ? nullptr : found->second;
}

void ComponentClass::Register(ComponentClass& which, std::string_view name, const Type* fields) {
  which.fields = fields;
  // The first holder of a name keeps it. Thrown from a static initialiser, the failure ends the
  // program.
  if (!Registered().emplace(name, &which).second)
    throw std::logic_error("two component classes are named " + std::string(name));
}

void Component::SetEnabled(bool enabled) {
  enabled_ = enabled;
  Refresh();
}

void Component::Refresh() {
  const bool shown = Object().Active() && Alive();
  if (shown && !awake_) {
    // Set before the hook, so that a Refresh from inside OnWake doesn't wake it again; running_
    // below is set early for the same reason.
    awake_ = true;
    Guarded(TypeName() + ".OnWake", [&] { OnWake(); });
  }
  World& world = World::Current();
  const bool run = enabled_ && Object().Active() && Alive();  // asked again: waking may have changed it
  if (run == running_) return;
  running_ = run;
  if (run) {
    shownIn_ = world.clock.Frame();
    if (started_) {
      if (class_->updates) world.updates_.Add(this);
      if (class_->lateUpdates) world.lateUpdates_.Add(this);
    } else if (class_->starts || class_->updates || class_->lateUpdates) {
      world.toStart_.push_back(this);
    }
    Guarded(TypeName() + ".OnEnable", [&] { OnEnable(); });
  } else {
    if (started_ && class_->updates) world.updates_.Remove(this);
    if (started_ && class_->lateUpdates) world.lateUpdates_.Remove(this);
    StopRoutines();
    Guarded(TypeName() + ".OnDisable", [&] { OnDisable(); });
  }
}

void Component::Teardown() {
  // A second call does nothing, so OnDestroy runs at most once and self_ is handed over once.
  if (std::exchange(tornDown_, true)) return;
  Refresh();  // it is dead, so this disables it
  // One that was never shown has not woken and gets no OnDestroy either.
  if (awake_) Guarded(TypeName() + ".OnDestroy", [&] { OnDestroy(); });
  StopRoutines();
  World::Current().dead_.push_back({{}, std::move(self_)});
}

RoutineHandle Component::Start(Routine routine) {
  if (!Object().Active() || !Alive()) {
    Log::Warning(TypeName() + " on '" + Object().Path() + "' is hidden and starts no routine");
    return {};
  }
  hasRoutines_ = true;
  return World::Current().routines.Start(std::move(routine), this);
}

void Component::StopRoutines() {
  // The flag spares the world a search when nothing was started since the last stop.
  if (std::exchange(hasRoutines_, false)) World::Current().routines.StopAll(this);
}

void Component::Repeat(std::string name, double delay, double interval, std::function<void()> action) {
  World& world = World::Current();
  world.repeated_.push_back(std::make_unique<World::Repeated>(World::Repeated{
      this, std::move(name), world.clock.Frame(), world.clock.Time() + delay, interval, std::move(action)}));
}

void Component::Cancel(std::string_view name) {
  for (auto& repeated : World::Current().repeated_) {
    // Marks every entry of that name, not just the first, and leaves the list itself as it is.
    if (repeated->owner == this && repeated->name == name) repeated->cancelled = true;
  }
}

Ref<SceneObject> Component::Find(std::string_view path) const { return Object().Find(path); }

}  // namespace engine
