#pragma once
#include "game/ui/UIWindow.h"

namespace engine {
class Image;
}

namespace larkmoor {

// Not open yet: what lies over a running level, with its goal, clock and buttons. Until it is registered, levels are
// played without it.
class RavadIvodUIController : public UIWindow {
 public:
  Ref<Image> ObjectiveIcon;  // where earnings fly to

  void ShowMask() {}  // the level is over
  void ShowLoveProgressbar() {}
  void FlyLovingHeart(const Ref<SceneObject>& /*from*/, Callback<> /*onArrival*/) {}
};

}  // namespace larkmoor
