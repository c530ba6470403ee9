#include "game/core/TickManager.h"

namespace larkmoor {

void TickManager::OnUpdate() {
  const float delta = GameClock().Delta();
  ticks_(delta);
  timeDelta_ += delta;
  if (timeDelta_ < 1) return;
  timeDelta_ -= 1;  // after a long frame the next ones catch up
  seconds_(1);
}

}  // namespace larkmoor
