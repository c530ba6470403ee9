#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// How far the chapter has come, with a gift at each level that carries one: the piece VexloUI/Level/LevelProgress.
class LevelRewardProgressComponent : public Component {
 public:
  RECORD(LevelRewardProgressComponent)

  void RefreshAll();
  Tween ShowProgressAnima(float delay);  // fills from where it stood before the last level
  void Burst(int levelId);               // that level's gift, if it is on the bar

  void PlayAppearAnima(Callback<> onEnd = {});
  void PlayDisappearAnima(Callback<> onEnd = {});
  void Hide() { Object().SetActive(false); }

 private:
  void RefreshRewards();

  TransformBind<Slider> bar_{this, "Root/Progressbar"};
  TransformBind<SceneObject> gifts_{this, "Root/Nodes"};
};

}  // namespace larkmoor
