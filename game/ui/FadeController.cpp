/*
 * Runs one fade at a time on the image's alpha, each from a fixed start value rather than the
 * current one.
 */
#include "game/ui/FadeController.h"

#include "engine/types/Type.h"
#include "engine/ui/Image.h"

namespace larkmoor {

REGISTER_COMPONENT(FadeController);

Tween& FadeController::Begin(float from, float to, float seconds) {
  // Killing the old fade calls its `then` before the new one starts. The switch-off in Hide hangs
  // on Then instead, so a fade cut short leaves the object active.
  fade_.Kill();
  Get<Image>()->color.a = from;
  return fade_ = Fade(Get<Image>(), to, seconds);
}

void FadeController::Show(float seconds, Callback<> then) {
  Object().SetActive(true);
  Begin(0, 1, seconds).OnKill(std::move(then));
}

void FadeController::Hide(float seconds, Callback<> then) {
  if (!Object().ActiveSelf()) return then();
  Begin(1, 0, seconds).Then(this, [this] { Object().SetActive(false); }).OnKill(std::move(then));
}

}  // namespace larkmoor
