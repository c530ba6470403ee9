#pragma once
#include "game/core/Manager.h"

namespace larkmoor::Exhibition {

// Not open yet: the showroom.
class Model : public Manager<Model> {
 public:
  bool IsInExhibitionRoom() const { return false; }
  bool CheckGuide() { return false; }
};

}  // namespace larkmoor::Exhibition
