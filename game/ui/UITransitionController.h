#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Covers the screen for a few silent seconds, in which nothing can be touched.
class UITransitionController : public UIWindow {
 public:
  static void Show();

  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::SystemTip; }
  void OnOpenWindow(const OpenArgs&) override;
};

}  // namespace larkmoor
