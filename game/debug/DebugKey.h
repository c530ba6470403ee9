#pragma once
#include "game/core/Manager.h"
#include "game/debug/DebugModel.h"
#include "game/debug/console/DebugConsole.h"

namespace larkmoor {

// C opens the debug menu and V the console. Who is writing a C only writes it: the text field takes its keys.
class DebugKey : public Component {
 public:
  void OnUpdate() override {
    if (GameInput().WentDown(Key('c'))) DebugModel::OpenMenu();
    if (GameInput().WentDown(Key('v'))) DebugConsole::Open();
  }
};

}  // namespace larkmoor
