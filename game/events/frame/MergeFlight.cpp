/*
 * Launches one flying icon with a count on it and leaves the rest to EffectManager. `then` travels
 * along as the flight's action and isn't called here, so the promise that it runs exactly once
 * rests on the effect.
 */
#include "game/events/frame/MergeFlight.h"

#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/rewards/flights/EffectFly.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

void FlyMerges(int count, SpritePtr icon, const Ref<SceneObject>& goal, Callback<> then) {
  // Hanging the flight under the goal's own window is what keeps it behind windows opened later.
  // Without a goal, or with one outside a window, rootTrans is null.
  const auto home = goal ? goal->GetAbove<UIWindow>() : nullptr;
  const auto flight =
      EffectManager::Instance().FlyObject("vfx_MergeCount", {.sprite = std::move(icon),
                                                             .endTrans = goal,
                                                             .time = 0.6f,
                                                             .action = std::move(then),
                                                             .delay = 0.9f,
                                                             .delayDestory = 0.5f,
                                                             .hop = {0, 0.35f},
                                                             .scaleTo = 0.6f,
                                                             .soundFlying = "sfx_whoosh",
                                                             .soundAttach = "sfx_pop",
                                                             .rootTrans = home ? &home->Object() : nullptr});
  flight->Object().Find<Text>("Image/Count")->SetText(Format("+{0}", count));
}

}  // namespace larkmoor
