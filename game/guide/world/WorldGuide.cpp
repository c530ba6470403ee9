#include "game/guide/world/WorldGuide.h"

#include "engine/ui/Button.h"

namespace larkmoor {

GuideStep TapStep(int tutorialId, const Ref<SceneObject>& target, Callback<> onTap, float delay) {
  if (!target || !target->Active()) return {};
  constexpr float Oblong = 1.4f;
  const Vec2 size = target->Size();
  return HotelWorldGuideData{.tutorialId = tutorialId,
                             .target = target,
                             .callbackInside = std::move(onTap),
                             .DelaySetTarget = delay,
                             .rectMask = size.x > size.y * Oblong || size.y > size.x * Oblong};
}

GuideStep ButtonStep(int tutorialId, const Ref<SceneObject>& button, float delay) {
  const auto press = [button] {
    if (button) button->Get<Button>()->Click();
  };
  return TapStep(tutorialId, button, press, delay);
}

GuideStep LookStep(int tutorialId, const Ref<SceneObject>& target, float delay) {
  GuideStep step = TapStep(tutorialId, target, {}, delay);
  if (!step) return {};
  step->canTouchAnywhere2FinishCurrentSubStep = true;
  step->showArrow = false;
  return step;
}

GuideStep TalkStep(int tutorialId) {
  return HotelWorldGuideData{.tutorialId = tutorialId, .canTouchAnywhere2FinishCurrentSubStep = true};
}

}  // namespace larkmoor
