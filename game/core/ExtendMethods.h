#pragma once
#include <string_view>

#include "game/core/Manager.h"

namespace engine {
class Animator;
}

namespace larkmoor::ExtendMethods {

// The component of a child, by the names down to it, or of the object itself. A new one if it has none; none, with a
// line in the log, if there is no such child.
template <class T>
Ref<T> GetComponentDefault(const Ref<SceneObject>& object, std::string_view path = {}) {
  const Ref<SceneObject> part = object && !path.empty() ? object->Need(path) : object;
  return part ? part->template GetOrAdd<T>() : Ref<T>();
}

// Shows the animator's object and plays a state. `then` is called exactly once: at its end, or at once if there is no
// animator; only another state that is played meanwhile prevents it.
void Play(const Ref<engine::Animator>& animator, std::string_view state, Callback<> then = {});

}  // namespace larkmoor::ExtendMethods
