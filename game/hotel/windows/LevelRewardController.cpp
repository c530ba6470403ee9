/*
 * Plays the chapter bar's advance as one timed routine and then hands over to the window that
 * claims gifts. Other code can follow it through two events, one sent on opening before the
 * routine starts, the other on closing.
 */
#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HotelEvents.h"
#include "game/hotel/level/HotelLevelRewardModel.h"
#include "game/hotel/windows/HotelClaimRewardController.h"
#include "game/hotel/windows/LevelRewardProgressComponent.h"

namespace larkmoor {

// At home after a won level: the chapter's bar moves on, and a gift that it reaches is opened.
class LevelRewardController : public UIWindow {
  static constexpr float AppearSeconds = 0.6f, BurstSeconds = 1, RestSeconds = 0.3f;

  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::PopupTip; }

  void OnOpenWindow(const OpenArgs&) override {
    EventDispatcher::DispatchEvent(Events::OnLevelRewardShow);
    Start(Show());
  }

  void OnCloseWindow(bool) override { EventDispatcher::DispatchEvent(Events::LEVELREWARD_SHOW_END); }

  Routine Show() {
    progress_->RefreshAll();
    progress_->PlayAppearAnima();
    co_await progress_->ShowProgressAnima(AppearSeconds);
    // Asked once the bar has arrived. Only the first waiting gift bursts, even if several are
    // ready.
    const auto ready = HotelLevelRewardModel().GetAllCanGet();
    if (!ready.empty()) progress_->Burst(ready.front()->LevelId);
    // A burst gets a full second to be seen; without one, 0.3 seconds of rest are enough.
    co_await Seconds{ready.empty() ? RestSeconds : BurstSeconds};
    HotelClaimRewardController::PopUI();
    progress_->PlayDisappearAnima();
    Leave();
  }

  TransformBind<LevelRewardProgressComponent> progress_{this, "Root/LevelProgress"};
};
REGISTER_WINDOW(LevelRewardController, "VexloUI/MainUI/LevelProgressMask");

}  // namespace larkmoor
