#include "game/ui/UIWaitingController.h"

#include "engine/types/Type.h"

namespace larkmoor {

REGISTER_COMPONENT(UIWaitingController);

void UIWaitingController::Begin(float timeout, Callback<> onTimeout) {
  onTimeout_ = std::move(onTimeout);
  Cancel("timeout");
  Repeat("timeout", timeout, 0, [this] { GiveUp(); });
}

void UIWaitingController::GiveUp() {
  const Callback<> tell = std::move(onTimeout_);
  Object().Destroy();
  tell();
}

}  // namespace larkmoor
