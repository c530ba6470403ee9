#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/rewards/flights/EffectData.h"
#include "game/sdk/assets/SimpleSceneObjectPool.h"

namespace larkmoor {

class EffectFly;

// A callback to hand to `count` flights: the last that calls it calls `then`.
Callback<> AfterAll(int count, Callback<> then);

// Short effects, and whatever flies across the screen. Effects are named like their templates in
// content/ui/HotelEffects. Every callback comes exactly once and never inside the call, also if the art is missing.
class EffectManager : public Manager<EffectManager> {
 public:
  static constexpr std::string_view StarTrail = "vfx_FlyTrail_Star", LightTrail = "vfx_FlyTrail_Light",
                                    CloverTrail = "vfx_FlyTrail_Clover", ReputationTrail = "vfx_Trail_Reputation_0";

  Ref<SceneObject> EffectRoot();  // in front of all windows

  // Shows an effect below `parent`; after `duration` seconds of real time `action` is called, and it goes.
  Ref<SceneObject> PlayEffect(std::string_view name, const Ref<SceneObject>& parent, float duration,
                              Callback<> action = {});
  void PlayEffectAt(std::string_view name, Vec2 worldPosition, float duration = 1);

  Ref<EffectFly> FlySprite(EffectData flight);  // with a light trail
  Ref<EffectFly> FlyObject(std::string_view name, EffectData flight);
  Ref<EffectFly> FlyObject(const Ref<SceneObject>& original, EffectData flight);  // a copy of it, as large as it looks
  // A swarm, one shortly after the other; the action comes with the last.
  void FlyObjects(std::string_view name, int count, EffectData flight);

  // Shows a reward of any kind that has just been granted: its icon, or a handful of them for a currency, flies to its
  // FlightTarget unless the flight names a goal. Size, trail and sounds go with the kind. Until they land, counters
  // leave `count` out. Mostly Rewards::Give is all one needs.
  void FlyRewards(int itemId, int count, EffectData flight);

  void SetEndCallback(float seconds, Callback<> action);

  void OnWake() override;

 private:
  Ref<SceneObject> Take(std::string_view name, const Ref<SceneObject>& parent);

  Ref<SceneObject> root_;
  std::optional<SimpleSceneObjectPool> pool_;
};

}  // namespace larkmoor
