#pragma once
#include <string_view>

#include "game/core/Manager.h"

namespace engine {
class Animator;
}

namespace larkmoor::ExtendMethods {

// Shows the animator's object and plays a state. `then` is called exactly once: at its end, or at once if there is no
// animator; only another state that is played meanwhile prevents it.
void Play(const Ref<engine::Animator>& animator, std::string_view state, Callback<> then = {});

}  // namespace larkmoor::ExtendMethods
