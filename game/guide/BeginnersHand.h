#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class GuideViews;

// Until a player has won a level, a hand shows the way between the guides: to the board, the broom, the furniture and
// the level, and then to what the star buys. It forces nothing and remembers nothing. Where it points follows from what
// is on the screen, so it also finds the way after a restart.
class BeginnersHand : public Manager<BeginnersHand> {
 public:
  static bool IsOnDuty();

  void OnLateUpdate() override;

 private:
  Ref<GuideViews> views_;
  Ref<SceneObject> target_;
  double since_ = 0;
};

}  // namespace larkmoor
