#pragma once
#include "game/core/Event.h"

namespace larkmoor {

// A button that leads to the game's own page, for any place that has room for one.
class HotelFBLikeButtonController : public Component {
 public:
  static Ref<HotelFBLikeButtonController> CreateButton(const Ref<SceneObject>& parent);
  void OnWake() override;
};

}  // namespace larkmoor
