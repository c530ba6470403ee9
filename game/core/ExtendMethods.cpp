/*
 * Object and animator are switched on before the state plays; without an animator `then` runs at
 * once, so callers needn't check.
 */
#include "game/core/ExtendMethods.h"

#include "engine/animation/Animator.h"

namespace larkmoor::ExtendMethods {

void Play(const Ref<engine::Animator>& animator, std::string_view state, Callback<> then) {
  if (!animator) return then();
  animator->Object().SetActive(true);
  animator->SetEnabled(true);
  animator->Play(state, std::move(then));
}

}  // namespace larkmoor::ExtendMethods
