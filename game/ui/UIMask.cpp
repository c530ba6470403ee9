#include "game/ui/UIMask.h"

#include <vector>

#include "engine/ui/InputBlock.h"

namespace larkmoor {

void UIMask::Enable(bool enable) {
  static std::vector<engine::InputBlock> blocks;
  if (enable) {
    blocks.emplace_back();
  } else if (!blocks.empty()) {
    blocks.pop_back();
  }
}

}  // namespace larkmoor
