#include "game/social/account/FaceBookSubSystem.h"

#include "game/flow/GamePauseManager.h"
#include "game/home/HomeHooks.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIInterface.h"

namespace larkmoor {
namespace {

bool SaysOffline() {
  if (APIManager::Instance().HasNetwork()) return false;
  Global::ShowHint("UI_NTWORKXNET_Content");
  return true;
}

FILL_HOOK(HomeHooks::LeaveClub, [] { FaceBookSubSystem::Instance().Logout(); });

}  // namespace

void FaceBookSubSystem::Login() {
  if (SaysOffline()) return onLogin(false);
  if (GamePauseManager::Registered())
    GamePauseManager::Instance().RegisterPauseReason(GamePauseManager::PauseReasonMask::BindFacebook);
  Global::ShowUIWaiting();
  bindingMark_ = true;

  const auto onDone = [this](bool bound) {
    Global::HideUIWaiting();
    if (!bound) {
      UIInterface::ShowMsgBox({.title = UIMsgBoxController::COMMON_TITLE_FAILED,
                               .content = "UI_POPUP_FB_FAILED_Content",
                               .txtOk = "UI_BUTTON_Retry",
                               .onButtonOk = {this, &FaceBookSubSystem::Login}});
    }
    onLogin(bound);
  };
  AccountManager::Instance().BindFacebook({this, onDone});
}

void FaceBookSubSystem::Logout() {
  if (SaysOffline()) return onLogout(false);
  UIInterface::ShowMsgBox({.title = "UI_POPUP_EXIT_Title",
                           .content = "UI_POPUP_EXIT_Content",
                           .txtOk = "UI_POPUP_EXIT_BUTTON_Exit",
                           .onButtonOk = {this, &FaceBookSubSystem::Unbind}});
}

void FaceBookSubSystem::Unbind() {
  Global::ShowUIWaiting();
  const auto onDone = [this](bool unbound) {
    Global::HideUIWaiting();
    if (!unbound) {
      UIInterface::ShowMsgBox({.title = UIMsgBoxController::COMMON_TITLE_FAILED,
                               .content = "UI_LOGOUT_POPUP_FAILED_Content",
                               .txtOk = "UI_button_continue"});
    }
    onLogout(unbound);
  };
  AccountManager::Instance().LogoutWithFacebook({this, onDone});
}

}  // namespace larkmoor
