#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/core/Manager.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

class Patience;

// The bubble over a guest's head: what they want, in a ring that runs down from green through yellow to red. It only
// shows; see "RovudED/NeedsIndicator".
class NeedsIndicator : public Component {
 public:
  // What an order brings besides its price. Without a sprite there is no such badge.
  struct Badges {
    SpritePtr moreCoin, levelRush, collect;
    bool gold = false, smile = false, love = false;
  };

  Ref<SceneObject> anchor;  // that it stays with

  void ShowOrder(SpritePtr icon, const Badges& badges);
  void ShowPatience(const Patience& patience);  // an order that can wait for ever doesn't call this
  void ShowSmile(bool possible);
  void SetMini(bool mini);  // for those who aren't next
  void Served();
  void Missed();
  void Hide();

  void ShowHeat(float left);            // from 1; gone at 0
  void ShowRequest(SpritePtr picture);  // for a moment

  void OnLateUpdate() override;

 private:
  void Play(std::string_view state);

  TransformBind<SceneObject> size_{this, "Order"};
  TransformBind<Animator> timer_{this, "Order/Timer"};
  TransformBind<Image> ring_{this, "Order/Timer/FillArea"}, behind_{this, "Order/Timer/Background"};
  TransformBind<Image> face_{this, "Order/Timer/Face"};
  int mood_ = -1;
  bool mini_ = false, alarmed_ = false;
};

}  // namespace larkmoor
