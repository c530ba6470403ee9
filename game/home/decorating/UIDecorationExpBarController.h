#pragma once
#include "game/ui/UIProgress.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The reputation of the hotel that the player is in: its level, and how far it is to the next.
class UIDecorationExpBarController : public UIWindow {
 public:
  static Ref<UIDecorationExpBarController> PopUp();
  static Ref<UIDecorationExpBarController> GetInstance();  // none unless it is open

  void UpdateExp(bool animate, Callback<> onAnimEnd = {});
  void PlayApearAnimation();
  void PlayDisapearAnimation();
  float PlayChestOpenAnimation();  // returns how many seconds it takes; the next UpdateExp brings a closed one

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void OnOpenWindow(const OpenArgs&) override { UpdateExp(false); }

 private:
  void OnRewardClick();

  TransformBind<SceneObject> root_{this, "Root"}, chest_{this, "Root/Reward/Icon"}, light_{this, "Root/Reward/Light"};
  TransformBind<Text> level_{this, "Root/LevelLabel/LvText"};
  UIProgress bar_{this, "Root/ExpBar"};
};

}  // namespace larkmoor
