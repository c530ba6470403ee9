#pragma once
#include "engine/ui/Blocker.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Hears taps on any part of a window, without looking like a button. Drags go to what is around it.
//
//   UIClickRelay::Get(GetItem("Root/Lamp"))->onClick.Set(this, &Room::Light);
class UIClickRelay : public Component, public ClickHandler {
 public:
  Signal<> onClick;

  static Ref<UIClickRelay> Get(const Ref<SceneObject>& part) {
    if (!part->Get<Graphic>()) part->Add<Blocker>();
    return part->GetOrAdd<UIClickRelay>();
  }

  void OnPointerClick(const PointerEvent&) override {
    if (CanvasGroup::Interactable(Object())) onClick();
  }
};

}  // namespace larkmoor
