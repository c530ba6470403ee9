#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/HotelConst.h"
#include "game/core/Manager.h"
#include "game/core/Registry.h"
#include "game/flow/guides/WorldGuideStep.h"

namespace larkmoor {

// One step of a guide: what it shows, and what ends it. The hole and the hand follow their target wherever it goes.
struct HotelWorldGuideData {
  int tutorialId = -1;  // the row of the table "tutorial" with its words
  Ref<SceneObject> target;
  // With this, the hand drags from `target` to it. Touches in the hole then reach the game, which calls OnEndOneStep.
  Ref<SceneObject> endTarget;
  Callback<> callbackInside, callbackOutside;
  std::function<bool()> holds;  // asked each frame; once it doesn't, or a target has gone, the step is made anew
  float DelaySetTarget = 0;     // seconds in which the screen is only covered, while the target comes to rest
  bool canTouchAnywhere2FinishCurrentSubStep = false;  // such a step needs no target
  bool forceGuide = true;                              // or a touch outside ends the guide, unfinished
  bool waitNextUI = false;                             // the next step waits for CheckContinue

  // The hole is round, with a ring, or has the target's own shape.
  bool showMask = true, isTransparent = false, rectMask = false;
  float radiusScale = 0.6f;  // of the target's longer side
  bool showArrow = true, arrowPointFromLeft2Right = false;

  bool isShowNpc = true, usePos2 = false;
  float npcScale = 1;
  SpritePtr activityNpc;  // an event's own speaker
};

// Makes a step when its turn has come, from what is on the screen then. While its target isn't there it gives none and
// changes nothing; it is then asked again for a few seconds.
using GuideStep = std::optional<HotelWorldGuideData>;
using MakeStep = std::function<GuideStep()>;

// The script of a guide, beside its feature or in this folder:
//
//   REGISTER(WorldGuide, .step = MergeGameStore, .steps = {PointAtStore, TakeFreeGift});
struct WorldGuide {
  HotelWorldGuideStepEnum step;
  std::vector<MakeStep> steps;
  // A guide that is begun again goes on where it was, but from this step at the latest: the last one that needs no
  // window which an earlier one has opened. 0: it always begins anew.
  int resumesUpTo = 0;
  bool errorRestart = true;  // having found nothing to show, it may be offered again; or else it counts as done
  bool (*CanWork)(int value) = [](int value) { return value == HotelConst::MinLevelId; };  // for offers not forced
};

// --- The usual steps. Each is none while its target isn't shown.
GuideStep TapStep(int tutorialId, const Ref<SceneObject>& target, Callback<> onTap, float delay = 0);
GuideStep ButtonStep(int tutorialId, const Ref<SceneObject>& button, float delay = 0);  // presses it
GuideStep LookStep(int tutorialId, const Ref<SceneObject>& target, float delay = 0);    // any tap goes on
GuideStep TalkStep(int tutorialId);                                                     // likewise, with words alone
GuideStep Anywhere(GuideStep step);                                                     // a tap beside it will do, too

}  // namespace larkmoor
