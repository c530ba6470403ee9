#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Makes the picture on its object paler, darker or fainter.
class FixedColor : public Component {
 public:
  RECORD(FixedColor)
  FIELD(saturation, float) = 1;
  FIELD(brightness, float) = 1;
  FIELD(contrast, float) = 1;
  FIELD(alpha, float) = 1;

  void Apply();  // after the fields were changed
  void SetWeblockSaturation();
  void SetLockBoxSaturation();
  void RecoverNormal();

  void OnWake() override { Apply(); }
  void OnDestroy() override;
};

}  // namespace larkmoor
