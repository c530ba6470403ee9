// The way to the settings.
#include "game/flow/HudEntry.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/settings/SettingsWindows.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

void OpenSettings() {
  UIMainGroupController::HideOtherUIForPopPanel(false);
  UIManager::Instance().OpenWindow(SettingsWindows::Settings);
}

}  // namespace

REGISTER(HudEntry, .name = "Set", .side = HudSide::Corner, .icon = "icons/settings", .label = "UI_hud_settings",
         .redPoint = "menu.set", .window = SettingsWindows::Settings, .tap = OpenSettings);

}  // namespace larkmoor
