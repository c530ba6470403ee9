#pragma once
#include "engine/ui/PointerEvent.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Hands on what the pointer does to a part, just as it comes. Unlike an EventTrigger it leaves the wheel and drops to
// what is around it.
class UIEventListener : public Component,
                        public HoverHandler,
                        public PressHandler,
                        public ClickHandler,
                        public DragHandler {
 public:
  static Ref<UIEventListener> Get(const Ref<SceneObject>& part) {
    return part ? part->GetOrAdd<UIEventListener>() : nullptr;
  }

  Signal<const PointerEvent&> onClick, onBeginDrag, onDrag, onEndDrag;
  Signal<bool, const PointerEvent&> onPress, onHover;  // true as it begins, false as it ends

  void OnPointerEnter(const PointerEvent& event) override { onHover(true, event); }
  void OnPointerExit(const PointerEvent& event) override { onHover(false, event); }
  void OnPointerDown(const PointerEvent& event) override { onPress(true, event); }
  void OnPointerUp(const PointerEvent& event) override { onPress(false, event); }
  void OnPointerClick(const PointerEvent& event) override { onClick(event); }
  void OnBeginDrag(const PointerEvent& event) override { onBeginDrag(event); }
  void OnDrag(const PointerEvent& event) override { onDrag(event); }
  void OnEndDrag(const PointerEvent& event) override { onEndDrag(event); }
};

}  // namespace larkmoor
