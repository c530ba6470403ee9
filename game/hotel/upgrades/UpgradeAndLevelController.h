#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The upgrades and the start of the next level as two tabs of one screen, which ends when either is closed. Its
// argument is the tab to begin with: 0 for the upgrades. It shares its path with UpgradeWindow: open it by its class.
class UpgradeAndLevelController : public UIWindow {
 public:
  void OnInitWindowProperty(UIWindowProperty& property) override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnUpdate() override;
  void OnCloseWindow(bool) override { CloseTab(); }

 private:
  void CloseTab();
  void ShowTab(bool level);

  Ref<UIWindow> hosted_;
};

}  // namespace larkmoor
