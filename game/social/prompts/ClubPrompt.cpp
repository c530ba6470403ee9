/*
 * Offers the sign-in to the Club and reports how the player responds. SignIn hands the work to
 * BindAccount, whose outcome comes back to OnResult: success closes the window, while failure
 * leaves it open beneath a message, so that the player can try again or choose later.
 */
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/social/account/Binding.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Asks the player into the Club. Its opener may say where that was, for the reports.
class HotelFBLoginFirstController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/FirstButton", {this, &HotelFBLoginFirstController::SignIn});
    BindClick("Root/LaterButton", {this, [this] {
                                     LarkmoorBiManager::SendGameEvent(GameEventBindFacebookLater, {}, {}, false);
                                     Leave();
                                   }});
    // With the game's own server the description is replaced by another text.
    if (AccountManager::Instance().UsesOwnServer()) GetItem<Text>("Root/Desc")->SetTerm("UI_bind_alone");
  }

  void OnOpenWindow(const OpenArgs& args) override {
    DressForSeason(*this);
    // Without a location from the opener, the appearance isn't reported.
    if (args.Count() > 0)
      LarkmoorBiManager::SendGameEvent(GameEventBindFacebookPop, {{"location", args.Get<std::string>(0)}});
  }
  // Cleared however the player decided, so the flag doesn't outlast the window.
  void OnCloseWindow(bool) override { HotelFBModel::Instance().IsFirstBindPop = false; }
  // Left empty so that the back key doesn't close the window; the player answers with one of the
  // buttons.
  void OnAndroidBackDown() override {}

  void SignIn() {
    LarkmoorBiManager::SendGameEvent(GameEventBindFacebookLogin, {}, {}, false);
    AdLogicManager::Instance().specialOrder = true;
    BindAccount(&AccountManager::BindFacebook, {this, &HotelFBLoginFirstController::OnResult});
  }

  // Every result except Bound counts as a failure and is reported with the same reason.
  void OnResult(BindingResult result) {
    if (result == BindingResult::Bound) {
      LarkmoorBiManager::SendItemChangeEvent("Diamond", 0, 0, BiEventLarkmoor::ItemChangeReason::BindFacebook);
      return Leave();
    }
    LarkmoorBiManager::SendGameEvent(GameEventBindFacebookFail, {{"reason", "unknown"}}, {}, false);
    CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_bind_fb_fail_authen_error_text"});
  }
};
REGISTER_WINDOW(HotelFBLoginFirstController, UINameConst::ClubPromptUI);

}  // namespace larkmoor
