#pragma once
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
    Ref<SceneObject> from, to;  // drags one onto the other; taps `from` if there is no `to`; leaves without both
  };
  std::string_view window;
  Touch (*next)();
};

}  // namespace larkmoor
