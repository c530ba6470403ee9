#include "engine/animation/ClipEvent.h"
#include "engine/types/Record.h"
#include "engine/types/Type.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/Manager.h"

namespace larkmoor {

// For a panel that only its clip closes: `call 0.3=OnCloseAniEnd` leaves it unseen.
class SelectUIAniCtrl : public Component {
 public:
  RECORD(SelectUIAniCtrl)
  void OnCloseAniEnd() { Object().GetOrAdd<CanvasGroup>()->alpha = 0; }
};
REGISTER_COMPONENT(SelectUIAniCtrl);
CLIP_EVENT(SelectUIAniCtrl, OnCloseAniEnd);

}  // namespace larkmoor
