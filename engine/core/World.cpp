/*
 * Runs the frame in a fixed order and keeps the lists that feed it. A component waits in toStart_
 * until a frame after the one it was shown in, gets OnStart, and from then on gets its updates
 * through the hook lists. Scenes are built and exchanged near the top of the frame, before input
 * and hooks, and the doomed are torn down at its very end. Hooks may add, remove or load while a
 * list is being walked, so newcomers are held apart and removed entries only blanked.
 */
#include "engine/core/World.h"

#include "engine/core/MainThread.h"

namespace engine {
namespace {

World* current = nullptr;

}  // namespace

// Goes to added_ and not to entries_, which Run may be walking: growing it there would move the
// entries under the loop.
void HookList::Add(Component* component) { added_.push_back({component->order_, component}); }

// Only blanks the entry, so that nothing shifts during a Run. A blank keeps its order, which
// leaves entries_ sorted for the binary search.
void HookList::Remove(Component* component) {
  for (Entry& entry : added_) {
    if (entry.component == component) entry.component = nullptr;
  }
  auto found = std::lower_bound(entries_.begin(), entries_.end(), component->order_,
                                [](const Entry& e, int64_t order) { return e.order < order; });
  if (found != entries_.end() && found->component == component) {
    found->component = nullptr;
    holes_ = true;
  }
}

// Sorts by order_, not by time of arrival: with 3 and 7 in the list, a late 5 goes between them.
void HookList::Merge() {
  if (holes_) std::erase_if(entries_, [](const Entry& entry) { return !entry.component; });
  holes_ = false;
  if (added_.empty()) return;
  std::erase_if(added_, [](const Entry& entry) { return !entry.component; });
  entries_.insert(entries_.end(), added_.begin(), added_.end());
  added_.clear();
  std::sort(entries_.begin(), entries_.end(), [](const Entry& a, const Entry& b) { return a.order < b.order; });
}

// Merges once, before the loop, so a component added by a hook has its first turn in the next Run.
// A hook that throws is logged and the others still run.
void HookList::Run(void (Component::*hook)(), const char* name) {
  Merge();
  for (size_t i = 0; i < entries_.size(); ++i) {
    Component* component = entries_[i].component;
    if (!component || !component->Alive()) continue;
    try {
      (component->*hook)();
    } catch (...) {
      LogFailure(component->TypeName() + name);
    }
  }
}

World::World() {
  // Throwing here leaves the first world in place, since the destructor of a world that was never
  // finished doesn't run.
  if (current) throw std::logic_error("there is already a world");
  current = this;
  persistent_ = SceneObject::CreateRoot("Persistent", true);
  scenes.root_ = SceneObject::CreateRoot("Scene", true);
}

World::~World() {
  Guarded("end of the world", [&] {
    if (scenes.root_) scenes.root_->DestroyNow();
    if (scenes.next_ && scenes.next_->root_) scenes.next_->root_->DestroyNow();
    persistent_->DestroyNow();
    BuryDead();
    RunPosted();
    routines.StopAll();
    repeated_.clear();
  });
  // Cleared last, so that code run by the destruction above can still call Current().
  current = nullptr;
}

World& World::Current() {
  if (!current) throw std::logic_error("there is no world");
  return *current;
}

void World::Join(Phase phase, std::string name, std::function<void()> step) {
  steps_[size_t(phase)].push_back({std::move(name), std::move(step)});
}

void World::RunPhase(Phase phase) {
  // What joins from within a step waits for the next frame.
  std::vector<Step>& joined = steps_[size_t(phase)];
  // Taken out whole, so that a step may join without disturbing the loop. Newcomers are then put
  // behind the old steps, which keeps the order of joining.
  std::vector<Step> steps = std::exchange(joined, {});
  for (Step& step : steps) Guarded(step.name, step.run);
  std::ranges::move(joined, std::back_inserter(steps));
  joined = std::move(steps);
}

void World::RunFrame() {
  // First, because starts and repeating calls compare their frame numbers with this one.
  clock.NextFrame();
  scenes.Advance();
  input.NextFrame();
  RunPhase(Phase::Input);
  RunPosted();
  RunPhase(Phase::Events);
  RunStarts();
  updates_.Run(&Component::OnUpdate, ".OnUpdate");
  RunRepeated();
  routines.Run();
  RunPhase(Phase::Motion);
  lateUpdates_.Run(&Component::OnLateUpdate, ".OnLateUpdate");
  RunPhase(Phase::Layout);
  RunPhase(Phase::Pose);
  RunPhase(Phase::Follow);
  RunPhase(Phase::Draw);
  routines.RunEndOfFrame();
  BuryDead();
}

void World::RunStarts() {
  std::vector<Ref<Component>> waiting;
  waiting.swap(toStart_);
  for (auto& component : waiting) {
    if (!component || component->started_ || !component->running_) continue;
    // Shown in frame 10, it starts in frame 11 at the earliest; until then it is put back in the
    // queue.
    if (component->shownIn_ >= clock.Frame()) {
      toStart_.push_back(component);
      continue;
    }
    // Set before OnStart, so it can't start twice. The lists are filled here too, and as updates_
    // runs right after the starts, the first OnUpdate comes in the same frame.
    component->started_ = true;
    if (component->class_->updates) updates_.Add(component.Get());
    if (component->class_->lateUpdates) lateUpdates_.Add(component.Get());
    Guarded(component->TypeName() + ".OnStart", [&] { component->OnStart(); });
  }
}

void World::RunRepeated() {
  // The count is taken once, so calls added by an action wait. The reference stays good when the
  // vector grows, as it holds pointers.
  for (size_t i = 0, count = repeated_.size(); i < count; ++i) {
    Repeated& repeated = *repeated_[i];
    if (repeated.bornIn == clock.Frame()) continue;
    // Catches up on missed calls: with next 1.0, interval 0.5 and time 2.1 it runs three times and
    // leaves next at 2.5. The owner is asked again each round, as the action may destroy it.
    while (repeated.owner && !repeated.cancelled && repeated.next <= clock.Time()) {
      if (repeated.interval > 0) {
        repeated.next += repeated.interval;
      } else {
        // A single call is spent before it runs, which ends the loop and lets it be erased below.
        repeated.cancelled = true;
      }
      Guarded("repeated call of " + repeated.owner->TypeName(), repeated.action);
    }
  }
  std::erase_if(repeated_, [](const auto& repeated) { return repeated->cancelled || !repeated->owner; });
}

void World::BuryDead() {
  for (size_t i = 0; i < doomed_.size(); ++i) {
    // A copy, and a loop by index, because Teardown may add to doomed_.
    Mortal mortal = doomed_[i];
    if (mortal.object.Remains()) mortal.object.Remains()->Teardown();
    if (mortal.component.Remains()) mortal.component.Remains()->Teardown();
  }
  doomed_.clear();
  while (!dead_.empty()) {  // their memory may hold closures that keep others
    std::vector<Mortal> burying;
    burying.swap(dead_);
  }
}

Ref<SceneObject> World::FindActive(std::string_view name) const {
  Ref<SceneObject> found;
  for (SceneObject* root : {persistent_.Get(), scenes.Root()}) {
    if (!root) continue;
    root->Visit([&](const SceneObject& object) {
      if (found || !object.Active()) return false;
      if (object.Name() == name) found = const_cast<SceneObject*>(&object);
      return !found;
    });
  }
  return found;
}

void World::Notify(const char* name, const std::function<void(Component&)>& notice) {
  for (SceneObject* root : {persistent_.Get(), scenes.Root()}) {
    if (!root) continue;
    for (const auto& component : root->GetAll<Component>(true)) {
      // Asked again for each one, since an earlier notice may have destroyed it or switched it
      // off.
      if (component && component->Active()) Guarded(component->TypeName() + name, [&] { notice(*component); });
    }
  }
}

void World::Pause(bool paused) {
  Notify(".OnPause", [&](Component& c) { c.OnPause(paused); });
}
void World::Focus(bool focused) {
  focused_ = focused;
  Notify(".OnFocus", [&](Component& c) { c.OnFocus(focused); });
}
void World::Quit() {
  Notify(".OnQuit", [](Component& c) { c.OnQuit(); });
}
void World::ScreenChanged() {
  Notify(".OnScreenChanged", [](Component& c) { c.OnScreenChanged(); });
}
void World::LowMemory() {
  Notify(".OnLowMemory", [](Component& c) { c.OnLowMemory(); });
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string name) {
  if (next_ && next_->root_) next_->root_->Destroy();
  // Whoever holds the replaced load learns from this that it will never become the scene.
  if (next_) next_->failed_ = true;
  next_ = std::make_shared<SceneLoad>();
  next_->name_ = std::move(name);
  return next_;
}

void Scenes::Advance() {
  if (!next_) return;
  // Keeps the load alive while the builder runs, which may itself call Load and replace next_.
  auto load = next_;
  if (!load->root_) {
    load->root_ = SceneObject::CreateRoot(load->name_, false);
    bool built = false;
    Guarded("scene " + load->name_, [&] { built = builder_ && builder_(load->name_, *load->root_); });
    if (!built) {
      Log::Error("there is no scene '" + load->name_ + "'");
      load->failed_ = true;
      load->root_->DestroyNow();
      if (next_ == load) next_ = nullptr;
      return;
    }
    load->progress_ = 0.9f;
  }
  // Without a hold, a scene is built and entered in the same call.
  if (load->held_ || next_ != load) return;
  // Cleared before the old scene goes, so that a Load made during its destruction isn't lost.
  next_ = nullptr;
  if (root_) root_->DestroyNow();
  root_ = load->root_;
  name_ = load->name_;
  root_->SetActive(true);
  load->progress_ = 1;
  onChanged(name_);
}

}  // namespace engine
