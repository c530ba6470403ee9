#pragma once
#include "game/core/SubSystem.h"

namespace larkmoor {

// Tells the player, once each, that the save was damaged, that the computer shows a date before the last play, and that
// the disk takes no more.
class SaveWarnings : public GlobalSystem<SaveWarnings> {
 public:
  void Update(float) override;

 private:
  bool toldOfDamage_ = false, toldOfDisk_ = false;
};

}  // namespace larkmoor
