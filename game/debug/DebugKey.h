#pragma once
#include "game/core/Manager.h"
#include "game/debug/DebugModel.h"

namespace larkmoor {

// Opens the debug menu. Who is writing a C only writes it: the text field takes its keys.
class DebugKey : public Component {
 public:
  void OnUpdate() override {
    if (GameInput().WentDown(Key('c'))) DebugModel::OpenMenu();
  }
};

}  // namespace larkmoor
