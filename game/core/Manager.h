#pragma once
#include "engine/core/World.h"

// All of the game lives in this namespace. It sees the engine's names, and its own win where both have one.
namespace larkmoor {
using namespace engine;

// A service with one instance, which the first read of Instance() makes:
//
//   class TickManager : public Manager<TickManager> { ... };
//   TickManager::Instance().AddUpdate(...);
//
// One that stands in a scene already is taken instead. It survives changes of scene and can do all that components can.
// The first read must come from the main thread.
template <class T>
class Manager : public Component {
 public:
  static T& Instance() {
    static Ref<T> instance;
    if (instance) return *instance;
    World& world = World::Current();
    if ((instance = world.FindAny<T>())) return *instance;
    auto object = SceneObject::Create(engine::TypeName<T>() + " (Singleton)", &world.Persistent());
    instance = object->template Add<T>();
    instance->InitImmediately();
    return *instance;
  }

  virtual void InitImmediately() {}
};

}  // namespace larkmoor
