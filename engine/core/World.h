#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Input.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"

namespace engine {

// Where the engine's and the game's own services take part in a frame. Between them, at the places marked, the world
// does its own part.
enum class Phase {
  Input,
  //        work posted from other threads
  Events,
  //        starts, updates, repeating calls, routines
  Motion,  // tweens, animators
  //        late updates
  Layout,
  Pose,    // jointed figures
  Follow,  // what hangs on their bones
  Draw,
  //        end-of-frame waits, destruction
};

// The components that have a certain hook, in the order in which they were added.
class HookList {
 public:
  void Add(Component* component);
  void Remove(Component* component);
  void Run(void (Component::*hook)(), const char* name);

 private:
  struct Entry {
    int64_t order;
    Component* component;
  };
  void Merge();
  std::vector<Entry> entries_, added_;
  bool holes_ = false;
};

// Everything that lives: the objects, clocks, chance, routines and the frame. There is one at a time; tests make their
// own.
class World {
 public:
  World();
  ~World();
  static World& Current();

  Clock clock;
  Input input;
  Random random;      // decides the game
  Random looks{2};    // decides only how things look: sparkles, sways
  Routines routines;  // use Start below
  Scenes scenes;

  void RunFrame();
  // `step` takes part in every frame; several of a phase run in the order in which they were added.
  void Join(Phase phase, std::string name, std::function<void()> step);

  // Routines that belong to nobody and outlive every scene.
  RoutineHandle Start(Routine routine) { return routines.Start(std::move(routine), nullptr); }

  // Objects here survive a change of scene.
  SceneObject& Persistent() { return *persistent_; }
  void Persist(const Ref<SceneObject>& object) { object->SetParent(persistent_, SceneObject::Keep::World); }

  template <class T>
  Ref<T> FindAny() const {  // any active component of this class
    Ref<T> found;
    for (SceneObject* root : {persistent_.Get(), scenes.Root()}) {
      if (!root) continue;
      root->Visit([&](const SceneObject& object) {
        if (found || !object.Active()) return false;
        found = object.Get<T>();
        return !found;
      });
    }
    return found;
  }
  Ref<SceneObject> FindActive(std::string_view name) const;

  // Notices for all active components.
  void Pause(bool paused);
  void Focus(bool focused);
  void Quit();
  void ScreenChanged();
  void LowMemory();

  bool Focused() const { return focused_; }  // the player isn't in another program
  size_t ObjectCount() const { return objectCount_; }

 private:
  friend class SceneObject;
  friend class Component;
  struct Repeated {
    Ref<Component> owner;
    std::string name;
    int64_t bornIn;
    double next, interval;
    std::function<void()> action;
    bool cancelled = false;
  };
  struct Step {
    std::string name;
    std::function<void()> run;
  };
  void RunPhase(Phase phase);
  void RunStarts();
  void RunRepeated();
  void BuryDead();
  void Notify(const char* name, const std::function<void(Component&)>& notice);

  std::vector<Step> steps_[size_t(Phase::Draw) + 1];
  HookList updates_, lateUpdates_;
  std::vector<Ref<Component>> toStart_;
  std::vector<std::unique_ptr<Repeated>> repeated_;
  struct Mortal {
    Kept<SceneObject> object;
    Kept<Component> component;
  };
  std::vector<Mortal> doomed_, dead_;
  Ref<SceneObject> persistent_;
  int64_t lastId_ = 0, lastOrder_ = 0;
  size_t objectCount_ = 0;
  bool focused_ = true;
};

inline Clock& GameClock() { return World::Current().clock; }
inline Input& GameInput() { return World::Current().input; }
inline Random& GameRandom() { return World::Current().random; }

}  // namespace engine
