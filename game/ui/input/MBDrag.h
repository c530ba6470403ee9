#pragma once
#include "engine/types/Record.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Follows the pointer while it is dragged, and then goes back to the middle of what it lies in:
//
//   Letter at=-60,-58 size=64
//     Paper fill | Image sprite=icons/mail keepAspect | MBDrag target=/Root/Post/Chest
class MBDrag : public Component, public DragHandler {
 public:
  RECORD(MBDrag)

  FIELD(target, Ref<SceneObject>);  // where it may be dropped

  Signal<bool> onEnterExitTarget;  // its middle has come over the target, or has left it
  Signal<bool> onDragEnd;          // whether it was dropped there

  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override;

 private:
  bool IsInTarget() const;

  bool wasInTarget_ = false;
};

}  // namespace larkmoor
