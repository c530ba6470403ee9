#pragma once
#include "engine/animation/Tween.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Fades its object's image in and out. `then` comes exactly once, also when the other fade cuts in.
class FadeController : public Component {
 public:
  RECORD(FadeController)

  void Show(float seconds, Callback<> then = {});
  void Hide(float seconds, Callback<> then = {});  // and switches the object off

 private:
  Tween& Begin(float from, float to, float seconds);

  Tween fade_;
};

}  // namespace larkmoor
