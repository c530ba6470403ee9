/*
 * Gives windows over a level their shared behaviour: the seasonal background, closing when the
 * level is cleaned up, and the warning about what a live event would lose. The season's dressing
 * is also hooked into the general notices and can be called for windows that aren't level popups.
 */
#include "game/hotel/windows/LevelPopup.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/shop/store/windows/UIStoreController.h"
#include "game/ui/Dialogs.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

void DressForSeason(const UIWindow& window) {
  HotelUtils::SetUIBgTheme(window.Find("Root/BGGroup"), ClientMgr::Instance().CurActivityMapType());
}
FILL_HOOK(NoticeController::Dress, DressForSeason);

void OfferDiamonds() {
  // While the shop is still locked the player gets only a hint, since there is nothing to open
  // yet.
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::shop)) return Global::ShowHint("UI_level_no_diamonds");
  UIStoreController::Open();
}

void LevelPopup::AddEventListener() {
  DressForSeason(*this);
  EventDispatcher::Instance().AddEventListener(Events::CLEAN_LEVEL, this, [this] {
    // A window that is already on its way out must not be closed a second time.
    if (!IsClosing()) CloseWindowWithinUIMgr();
  });
}

bool LevelPopup::WarnOfLosses(Callback<> quit, Callback<> stay) {
  const auto level = RunningLevel();
  if (!level) return false;
  const LevelWarning warning = LevelEvents::Warning(*level, ClientMgr::Instance().CurLevelId);
  if (warning.window.empty()) return false;
  // The caller is closed before the warning opens, so both callbacks must carry all they need.
  // False means nothing was closed or opened, and the caller goes on by itself.
  CloseWindowWithinUIMgr();
  UIManager::Instance().OpenWindow(warning.window, {quit, stay, warning.count});
  return true;
}

}  // namespace larkmoor
