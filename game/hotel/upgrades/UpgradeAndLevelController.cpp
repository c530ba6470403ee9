/*
 * Shows one of two windows under a pair of tabs and keeps hold of it in hosted_. Switching closes
 * the old window before the other opens, and the frame update closes this screen once the hosted
 * one is gone or if there was none to hold.
 */
#include "game/hotel/upgrades/UpgradeAndLevelController.h"

#include "engine/ui/Toggle.h"
#include "game/hotel/upgrades/UpgradeWindow.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

void UpgradeAndLevelController::OnInitWindowProperty(UIWindowProperty& property) {
  property.allowBecomeTopWindow = false;
  property.layer = UIWindowLayer::PopupTip;
}

void UpgradeAndLevelController::OnOpenWindow(const OpenArgs& args) {
  const bool level = args.Get<int>(0) != 0;
  // Set silently and before the listener is attached, so ShowTab runs once, from the call below.
  GetItem<Toggle>(level ? "Tabs/Level" : "Tabs/Upgrade")->SetOnSilently(true);
  GetItem<Toggle>("Tabs/Level")->onChange.Set(this, &UpgradeAndLevelController::ShowTab);
  ShowTab(level);
}

void UpgradeAndLevelController::OnUpdate() {
  if (!hosted_ || !hosted_->IsOpen()) CloseWindowWithinUIMgr();
}

void UpgradeAndLevelController::CloseTab() {
  // Emptied before the window closes, so a repeated call finds nothing left to close.
  if (hosted_) std::exchange(hosted_, {})->CloseWindowWithinUIMgr();
}

void UpgradeAndLevelController::ShowTab(bool level) {
  CloseTab();
  if (level) {
    hosted_ = LevelObjWindow::TryOpen(UIWindowType::Fixed);
  } else {
    hosted_ = UIManager::Instance().OpenWindow<UpgradeWindow>(UINameConst::UpgradeUI, UIWindowType::Fixed);
  }
}

REGISTER(DebugCfg, DebugTab::Hotel, "升级与关卡", "open upgrades and level", "", [](DebugCall& call) {
  UIManager::Instance().OpenWindow<UpgradeAndLevelController>(UINameConst::UpgradeAndLevel);
  call.CloseMenu();
});

}  // namespace larkmoor
