#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Closes a bubble as soon as the player touches anything else, which hears of the touch, too.
//
//   UIBlockTarget::Create(tip, {this, &Hud::HideTip});
class UIBlockTarget : public Component {
 public:
  // `onDestroy` is called once; not if the target is destroyed before. A touch on the target itself ends it only if
  // `onBlockClick` says so of what was touched.
  using Test = std::function<bool(const Ref<SceneObject>& touched)>;
  static void Create(const Ref<SceneObject>& target, Callback<> onDestroy, Test onBlockClick = {});
  // The same, with a say in which touches on the target are held back from it: those that `onRayCast` says yes to.
  static void Create(const Ref<SceneObject>& target, Callback<> onDestroy, Test onRayCast, Test onBlockClick);

  void OnUpdate() override;

 private:
  Callback<> onDestroy_;
  Test onRayCast_, onBlockClick_;
};

}  // namespace larkmoor
