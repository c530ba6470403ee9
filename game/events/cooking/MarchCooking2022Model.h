#pragma once
#include "game/core/Manager.h"

namespace larkmoor::MarchCooking2022 {

// Not open yet: the cooking event.
class Model : public Manager<Model> {
 public:
  bool IsActivityOpened() const { return false; }
  bool TryAddMergeCount() { return false; }
  Routine Check() { co_return; }  // at home: its first guide, or its window
};

}  // namespace larkmoor::MarchCooking2022
