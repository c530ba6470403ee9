#pragma once
#include "game/core/Manager.h"

namespace larkmoor::Exhibition {

// Not open yet: the showroom.
class Model : public Manager<Model> {
 public:
  void Init() {}  // after the rooms, on each way home
  bool IsExhibitionItemGet(int /*itemId*/) const { return false; }
  bool IsInExhibitionRoom() const { return false; }
  bool CheckGuide() { return false; }
};

}  // namespace larkmoor::Exhibition
