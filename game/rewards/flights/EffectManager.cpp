/*
 * Makes the objects for effects and flights, places them and sees that they go again. Take gets a
 * named template from the pool and puts it below the given parent or the shared root. PlayEffect
 * releases it after a set time, while FlyObject leaves that to an EffectFly, which gives it back
 * after the landing. A flight that starts from an original object uses a copy, which is destroyed
 * instead of pooled. OnWake creates the pool, so it must run before anything is made by name.
 */
#include "game/rewards/flights/EffectManager.h"

#include <memory>

#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/rewards/flights/EffectFly.h"
#include "game/rewards/flights/FlightTarget.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

float WorldScale(const SceneObject& object) { return object.ToWorld().Turn({1, 0}).Length(); }

Ref<EffectFly> Launch(SceneObject& object, EffectData flight, Callback<Ref<SceneObject>> clean = {}) {
  const auto fly = object.Add<EffectFly>();
  fly->InitData(std::move(flight), std::move(clean));
  return fly;
}

}  // namespace

Callback<> AfterAll(int count, Callback<> then) {
  // All copies of the callback share one number. With 3, two calls only count and the third calls
  // `then`. A count of 0 would go to -1 and never call it, so such counts must be dealt with
  // beforehand, as FlyObjects does.
  return [left = std::make_shared<int>(count), then] {
    if (--*left == 0) then();
  };
}

void EffectManager::OnWake() { pool_.emplace(&Object()); }

Ref<SceneObject> EffectManager::EffectRoot() {
  if (root_) return root_;
  root_ = SceneObject::Create("UIEffect", UIRoot::Instance().mRoot);
  root_->SetAnchors({0, 0}, {1, 1});
  root_->SetInsets(0, 0, 0, 0);
  // The root covers the whole screen and would otherwise catch taps meant for the windows behind
  // it.
  root_->Add<CanvasGroup>()->blocksTouches = false;
  const auto canvas = root_->Add<Canvas>();
  canvas->ownOrder = true;
  canvas->order = int(UIWindowLayer::Effect);
  return root_;
}

Ref<SceneObject> EffectManager::Take(std::string_view name, const Ref<SceneObject>& parent) {
  const auto object = pool_->Create("HotelEffects/" + std::string(name));
  object->SetParent(parent ? parent : EffectRoot());
  // A pooled object may still have the position of its last use.
  object->SetPosition({});
  return object;
}

Ref<SceneObject> EffectManager::PlayEffect(std::string_view name, const Ref<SceneObject>& parent, float duration,
                                           Callback<> action) {
  const auto effect = Take(name, parent);
  Delayed(duration, {this,
                     [this, effect, action] {
                       pool_->Release(effect);
                       action();
                     }})
      .RealTime();
  return effect;
}

void EffectManager::PlayEffectAt(std::string_view name, Vec2 worldPosition, float duration) {
  PlayEffect(name, EffectRoot(), duration)->SetWorldPosition(worldPosition);
}

Ref<EffectFly> EffectManager::FlySprite(EffectData flight) { return FlyObject("SpriteFly", std::move(flight)); }

Ref<EffectFly> EffectManager::FlyObject(std::string_view name, EffectData flight) {
  const auto object = Take(name, flight.rootTrans);
  return Launch(*object, std::move(flight), {this, [this](Ref<SceneObject> landed) { pool_->Release(landed); }});
}

Ref<EffectFly> EffectManager::FlyObject(const Ref<SceneObject>& original, EffectData flight) {
  if (!original) {
    SetEndCallback(0, std::move(flight.action));
    return {};
  }
  const auto root = flight.rootTrans ? flight.rootTrans : EffectRoot();
  const auto copy = Copy(*original, root.Get());
  copy->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  copy->SetSize(original->Size());
  // Makes up for the different parents: an original of world scale 0.5 below a root of scale 2
  // gets 0.25. The check avoids a division by zero.
  if (WorldScale(*root) > 0) copy->SetScale(WorldScale(*original) / WorldScale(*root));
  // A FlightTarget that was copied along would itself count as a place to land once the copy is
  // active.
  for (const auto& target : copy->GetAll<FlightTarget>(true)) SceneObject::Destroy(Ref<Component>(target));
  copy->SetActive(true);
  return Launch(*copy, std::move(flight));
}

void EffectManager::FlyObjects(std::string_view name, int count, EffectData flight) {
  constexpr float Pause = 0.03f, Scatter = 0.5f;
  if (count < 1) return SetEndCallback(flight.time, std::move(flight.action));
  flight.action = AfterAll(count, std::move(flight.action));
  Random& looks = World::Current().looks;
  for (int i = 0; i < count; ++i) {
    EffectData one = flight;
    one.srcPos += {looks.Float(-Scatter, Scatter), looks.Float(-Scatter, Scatter)};
    // Five objects start 0, 0.03, 0.06, 0.09 and 0.12 seconds after the flight's own delay, and
    // only the first may make sparks.
    one.delay += float(i) * Pause;
    one.playFeedback &= i == 0;
    FlyObject(name, std::move(one));
  }
}

void EffectManager::SetEndCallback(float seconds, Callback<> action) {
  if (action) Delayed(seconds, std::move(action));
}

}  // namespace larkmoor
