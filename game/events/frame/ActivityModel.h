#pragma once
#include "game/core/Manager.h"

namespace larkmoor::Activity {

// Not open yet: which live events there are.
class Model : public Manager<Model> {
 public:
  void RequestActivityInfosFromServer() {}
  void TryPullActivityRes() {}
};

}  // namespace larkmoor::Activity
