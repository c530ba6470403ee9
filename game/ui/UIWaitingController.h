#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Lets nobody touch anything while the game waits for an answer, but not forever.
class UIWaitingController : public Component {
 public:
  RECORD(UIWaitingController)

  void Begin(float timeout, Callback<> onTimeout);

  void OnWake() override { Begin(10, {}); }

 private:
  void GiveUp();

  Callback<> onTimeout_;
};

}  // namespace larkmoor
