// The way to the settings.
#include "game/home/hud/HudEntry.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char SettingsWindow[] = "VexloUI/Setting/Setting";

void OpenSettings() {
  UIMainGroupController::HideOtherUIForPopPanel(false);
  UIManager::Instance().OpenWindow(SettingsWindow);
}

}  // namespace

REGISTER(HudEntry, .name = "Set", .side = HudSide::Corner, .icon = "icons/settings", .redPoint = "menu.set",
         .window = SettingsWindow, .tap = OpenSettings);

}  // namespace larkmoor
