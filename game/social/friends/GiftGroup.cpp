#include "game/social/friends/GiftGroup.h"

#include "engine/ui/InputBlock.h"

namespace larkmoor {

REGISTER_WINDOW(GiftGroupController, GiftGroupController::Path);

Routine GiftGroupController::Show(Callback<> then) {
  {
    const InputBlock block;
    co_await Seconds{1.3f};
  }
  CloseWindowWithinUIMgrNew(true, true, then);
}

}  // namespace larkmoor
