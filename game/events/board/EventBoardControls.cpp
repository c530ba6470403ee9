#include "game/events/board/EventBoardControls.h"

#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

void EventBoardControls::OnWake() {
  button_->onClick.Set(this, [this] { UIManager::Instance().OpenWindow(Window()); });
}

void EventBoardControls::OnEnable() { Start(Watch()); }

// Another run may follow at once, with a board of its own: the player then goes home, too.
Routine EventBoardControls::Watch() {
  const Ref<MergeMainController> window = Object().GetAbove<MergeMainController>();
  const Run begun = CurrentRun();
  for (;;) {
    const Run now = CurrentRun();
    const bool open = now.open && now.id == begun.id;
    Refresh(open);
    if (!open) {
      const Callback<> goHome(window.Get(), [window] {
        UIManager::Instance().CloseAllOpenWindows();  // nothing in them can be used any more
        HotelWorldGuideManager::Instance().HideGuide();
        window->OnClickBackBtn();
      });
      CommonUtils::OpenCommonConfirmWindow(
          {.DescString = std::string(begun.endNotice), .OKCallback = goHome, .HasCloseButton = false});
      BIManager::SendCommonOpsEvent(begun.type, begun.id, CommonOpsEventAction::Finish);
      co_return;
    }
    co_await Seconds{1};
    if (window->uiAnimateType() == MergeMainController::AnimateType::hide) co_return;  // the player is leaving
  }
}

}  // namespace larkmoor
