#pragma once
#include <optional>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace larkmoor {

// What a sensible person does next in a window where it takes more than one button. The testing players ask for it:
//
//   REGISTER(SensibleMove, "MergePlumbing/MergePlumbingTask", NextPipe);
struct SensibleMove {
  struct Touch {
    Ref<SceneObject> from = {}, to = {};  // drags one onto the other, or taps `from` if there is no `to`
    std::optional<Vec2> at = {};          // taps there; without any of these it leaves
  };
  std::string_view window;
  Touch (*next)();
  std::string_view goal = {};  // only who is after that does so
};

// What a testing player can be after, other than the last room.
struct PlayersGoal {
  std::string_view name;
  std::string_view button;  // at home; the way there
  bool (*reached)();
};

}  // namespace larkmoor
