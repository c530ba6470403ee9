#include "game/core/Manager.h"

namespace larkmoor {

FoundManager FindOrAddManager(const ComponentClass& which, bool (*is)(Component&)) {
  World& world = World::Current();
  Component* found = nullptr;
  for (SceneObject* root : {&world.Persistent(), world.scenes.Root()}) {
    if (!root) continue;
    root->Visit([&](const SceneObject& object) {
      if (found || !object.Active()) return false;
      for (Component* component : object.Components()) {
        if (!found && component && is(*component)) found = component;
      }
      return !found;
    });
  }
  if (found) return {found, false};
  const auto object = SceneObject::Create(which.name + " (Singleton)", &world.Persistent());
  return {object->Add(which), true};
}

}  // namespace larkmoor
