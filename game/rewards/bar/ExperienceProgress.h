#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The player's level, and how far it is to the next. It glows and beckons while that can be taken.
class ExperienceProgress : public Component {
 public:
  RECORD(ExperienceProgress)

  void OnWake() override;
  void OnEnable() override;
  void OnLateUpdate() override;

 private:
  void Follow();
  float Fill() const;
  float TimeTo(float fill) const;
  void SetLevelUpStatus();

  TransformBind<Slider> bar_{this, "Root/Slider"};
  TransformBind<Text> levelText_{this, "Root/Image/CountText"}, pointsText_{this, "Root/Slider/ProgressText"};
  TransformBind<SceneObject> glow_{this, "Root/vfx_BG"}, arrow_{this, "Root/Arrow"};
  Tween filling_;
  int level_ = 0, underway_ = 0;
  bool changed_ = false;
};

}  // namespace larkmoor
