#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Asks the player to allow notifications, and shows what they get for it.
class NotifyGuideUICongtroller : public UIWindow {
 public:
  static Ref<NotifyGuideUICongtroller> Open(UIWindowType type = UIWindowType::PopupTip);

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnAndroidBackDown() override { OnCloseClick(); }

 private:
  void OnConfirmClick();
  void OnCloseClick();
};

}  // namespace larkmoor
