#include "game/core/GameTextUtils.h"

#include "engine/core/World.h"
#include "game/core/LocalizationManager.h"

namespace larkmoor::GameTextUtils {

std::string GetRandomTip() {
  constexpr int Count = 12;
  return Localized(Format("UI_tips_text{0}", engine::World::Current().looks.Int(1, Count + 1)));
}

}  // namespace larkmoor::GameTextUtils
