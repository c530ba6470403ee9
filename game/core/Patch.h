#pragma once
#include <functional>

#include "game/core/Registry.h"

// A patch changes what the game does without a new version of it. It is a source file with lines like this one, which
// tools/patch makes into something that players' games load:
//
//   REPLACE_HOOK(RewardHooks::HasDiscount, [] { return false; });
namespace larkmoor {

struct ReplacedHook {
  std::function<void()> putBack;
};

template <class Signature, class Function>
void ReplaceHook(Hook<Signature>& hook, Function function) {
  Registered<ReplacedHook>().push_back({[&hook, before = hook] { hook = before; }});
  hook.Fill(function);
}

}  // namespace larkmoor

#define REPLACE_HOOK(hook, ...) BEFORE_MAIN(__COUNTER__, ::larkmoor::ReplaceHook(hook, __VA_ARGS__))
