#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// A side of the HUD that scrolls once its buttons don't fit. Arrows tell where there are more of them, and whether
// something waits there.
class HudColumn : public Component {
 public:
  RECORD(HudColumn)

  void OnLateUpdate() override;

 private:
  void ShowArrow(const char* name, bool further, bool above);
};

}  // namespace larkmoor
