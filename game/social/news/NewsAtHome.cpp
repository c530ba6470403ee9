// Announcements: their window, and their place among the home's checks.
#include "engine/platform/Browser.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/social/news/NewEventModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

NewEventModel& News() { return NewEventModel::Instance(); }

// Ends at once when nothing is due; otherwise the check waits on the window. The announcement
// isn't handed over, as the window asks Due for itself when it opens.
Routine CheckNewEvent() {
  if (News().GetOpenState())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(UINameConst::NewEventUI, UIWindowType::Normal));
}

}  // namespace

class NewEventController : public UIWindow {
 public:
  // Public because the registration below calls it with a sample announcement.
  void Show(const Announcement& news) {
    // A copy of the id, since a new reply may replace the list while the window is open.
    id_ = news.AnnouncementId;
    GetItem<Text>("Root/Message")->SetText(NewEventModel::TextOf(news));
    GetItem<Image>("Root/Picture/Image")->sprite = NewEventModel::GetImageTexture(news);
  }

 private:
  void PrivateAwake() override {
    BindClick("Root/AgreeButton", {this, [this] {
                                     const std::string& page = ConfigurationController::Instance().UPDATE_URL;
                                     // The page is the same for every announcement; without one
                                     // the button just closes the window.
                                     if (!page.empty()) Browser::Open(page);
                                     Leave();
                                   }});
  }

  void OnOpenWindow(const OpenArgs&) override {
    if (const Announcement* news = News().Due()) Show(*news);
  }
  // The pause runs from closing, not from opening.
  void OnCloseWindow(bool) override { News().NoteShown(id_); }

  std::string id_;
};
REGISTER_WINDOW(NewEventController, UINameConst::NewEventUI,
                [](NewEventController& window) { window.Show({.MsgType = AnnouncementMsgType::NewEvent}); });

REGISTER(HomeCheck, "WorldCheckModel.CheckNewEvent", CheckNewEvent);
// Running on every pass is cheap, because GetUpdateInfo returns early while the interval lasts.
REGISTER(
    LoadingStep, "announcements", [] { News().GetUpdateInfo(); }, LoadingStep::EveryPass);

REGISTER(DebugCfg, DebugTab::Common, "弹出公告", "show announcement", "", [](DebugCall& call) {
  News().ForgetFetch();
  if (!News().GetOpenState()) call.Refuse("DebugError: No New Event");
  UIManager::Instance().OpenWindow(UINameConst::NewEventUI);
  call.CloseMenu();
});
// Clears the fetch time alone and sends nothing itself. The request goes out with the next
// GetUpdateInfo, and the pauses of announcements already shown remain.
REGISTER(DebugCfg, DebugTab::Common, "清除公告计时", "forget announcement time", "",
         [](DebugCall&) { News().ForgetFetch(); });

}  // namespace larkmoor
