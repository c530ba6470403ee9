#pragma once
#include "engine/core/World.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

// Opens the debug menu. Who is writing a C only writes it: the text field takes its keys.
class DebugKey : public Component {
 public:
  void OnUpdate() override {
    if (GameInput().WentDown(Key('c')))
      UIManager::Instance().OpenWindow("RovudED/DebugUi", UIWindowType::PopupTip, {}, UIWindowLayer::Debug);
  }
};

}  // namespace larkmoor
