#pragma once
#include "engine/animation/Tween.h"
#include "game/rewards/flights/EffectData.h"

namespace larkmoor {

Vec2 Bezier(float t, Vec2 from, Vec2 control, Vec2 to);  // `t` from 0 to 1

// Carries its object through one flight, and destroys it afterwards. EffectManager makes them.
class EffectFly : public Component {
 public:
  // With `clean`, that gets the object back in the end, as it was.
  void InitData(EffectData flight, Callback<Ref<SceneObject>> clean = {});
  void StopAndDestroy();  // at once; its action is still called

 private:
  void Launch();
  void Step(float part);
  void Land();
  void SetTrail(bool on);
  Vec2 Goal();

  EffectData flight_;
  Callback<Ref<SceneObject>> clean_;
  Vec2 start_, control_, goal_, ownScale_, ownSize_;
  SpritePtr ownSprite_;
  float ownRotation_ = 0;
  Tween way_;
};

}  // namespace larkmoor
