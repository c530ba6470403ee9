#pragma once
#include "engine/core/World.h"

// All of the game lives in this namespace. It sees the engine's names, and its own win where both have one.
namespace larkmoor {
using namespace engine;

// What Manager::Instance need not compile for each class anew: the active component of that class, or a new one
// on an object of its own.
struct FoundManager {
  Component* manager;
  bool isNew;
};
FoundManager FindOrAddManager(const ComponentClass& which, bool (*is)(Component&));

// A service with one instance, which the first read of Instance() makes:
//
//   class TickManager : public Manager<TickManager> { ... };
//   TickManager::Instance().AddTick(...);
//
// One that stands in a scene already is taken instead. It survives changes of scene and can do all that components can.
// The first read must come from the main thread.
template <class T>
class Manager : public Component {
 public:
  static T& Instance() {
    static Ref<T> instance;
    if (instance) return *instance;
    const auto [manager, isNew] =
        FindOrAddManager(ClassOf<T>(), [](Component& other) { return dynamic_cast<T*>(&other) != nullptr; });
    instance = static_cast<T*>(manager);
    if (isNew) instance->InitImmediately();
    return *instance;
  }

  virtual void InitImmediately() {}
};

}  // namespace larkmoor
