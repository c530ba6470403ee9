#pragma once
#include "game/rewards/boxes/UIChest.h"

namespace larkmoor {

// The chest for a finished room. For a video it gives everything a second time.
class ADSRewardUIController : public UIChest {
 public:
  // Gives as Rewards::GiveInChest does.
  static void Open(const Rewards::Items& items, const RewardOrigin& origin, ChestType chest, Callback<> then = {});

  void PrivateAwake() override;
  void OnAndroidBackDown() override {}  // the choice is made with the buttons

 private:
  void OnReady() override;
  void OnClickRv();

  TransformBind<SceneObject> videoButton_{this, "Prompt/RewardButton/VideoButton"};
  Rewards::Items doubled_;
  RewardBoard board_ = RewardBoard::Main;
  bool watching_ = false;
};

}  // namespace larkmoor
