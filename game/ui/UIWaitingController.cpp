/*
 * Blocks the screen until it is closed or its time runs out, and then tells whoever asked.
 */
#include "game/ui/UIWaitingController.h"

#include "game/ui/UINameConst.h"

namespace larkmoor {

REGISTER_WINDOW(UIWaitingController, UINameConst::UIWaiting);

void UIWaitingController::Begin(float timeout, Callback<> onTimeout) {
  onTimeout_ = std::move(onTimeout);
  Cancel("timeout");
  Repeat("timeout", timeout, 0, [this] { GiveUp(); });
}

void UIWaitingController::GiveUp() {
  // Taken out first, because closing destroys the window and this member with it.
  const Callback<> tell = std::move(onTimeout_);
  CloseWindowWithinUIMgr();
  tell();
}

}  // namespace larkmoor
