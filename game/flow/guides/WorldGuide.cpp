#include "game/flow/guides/WorldGuide.h"

#include <algorithm>

#include "engine/ui/Button.h"

namespace larkmoor {
namespace {

// Around anything long or large, a circle would show more of the neighbours than of the thing.
bool FitsRoundHole(Vec2 size) {
  constexpr float Oblong = 1.4f, Large = 160;
  const float longer = std::max(size.x, size.y);
  return longer <= Large && longer <= std::min(size.x, size.y) * Oblong;
}

}  // namespace

GuideStep TapStep(int tutorialId, const Ref<SceneObject>& target, Callback<> onTap, float delay) {
  if (!target || !target->Active()) return {};
  const Vec2 size = target->Size();
  return HotelWorldGuideData{.tutorialId = tutorialId,
                             .target = target,
                             .callbackInside = std::move(onTap),
                             .DelaySetTarget = delay,
                             .rectMask = !FitsRoundHole(size)};
}

GuideStep ButtonStep(int tutorialId, const Ref<SceneObject>& button, float delay) {
  const auto press = [button] {
    if (button) button->Get<Button>()->Click();
  };
  return TapStep(tutorialId, button, press, delay);
}

GuideStep LookStep(int tutorialId, const Ref<SceneObject>& target, float delay) {
  GuideStep step = Anywhere(TapStep(tutorialId, target, {}, delay));
  if (step) step->showArrow = false;
  return step;
}

GuideStep TalkStep(int tutorialId) {
  return HotelWorldGuideData{.tutorialId = tutorialId, .canTouchAnywhere2FinishCurrentSubStep = true};
}

GuideStep Anywhere(GuideStep step) {
  if (step) step->canTouchAnywhere2FinishCurrentSubStep = true;
  return step;
}

}  // namespace larkmoor
