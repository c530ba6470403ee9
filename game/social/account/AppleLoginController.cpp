#include "game/social/account/AppleLoginController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/OnlineEvents.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/plugins/SDK.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

struct AppleLoginController::Provider {
  const char *button, *label, *bindFailed, *loginFailed;
  bool (AccountManager::*isBound)() const;
  void (AccountManager::*bind)(Callback<bool>, Callback<>);
};

const AppleLoginController::Provider AppleLoginController::Social{.button = "Root/ButtonGroup/FBButton",
                                                                  .label = "UI_login_fb_login",
                                                                  .bindFailed = "UI_bind_fb_fail_authen_error_text",
                                                                  .loginFailed = "UI_bind_fb_fail_authen_error_text",
                                                                  .isBound = &AccountManager::HasBindFacebook,
                                                                  .bind = &AccountManager::BindFacebook};
const AppleLoginController::Provider AppleLoginController::Apple{.button = "Root/ButtonGroup/AppleButton",
                                                                 .label = "UI_login_apple_signin",
                                                                 .bindFailed = "UI_bind_Apple_fail_authen_error_text",
                                                                 .loginFailed = "UI_Apple_accesstoken_ru_pwchange_text",
                                                                 .isBound = &AccountManager::HasBindApple,
                                                                 .bind = &AccountManager::BindApple};

REGISTER_WINDOW(AppleLoginController, AppleLoginController::Path);

Ref<AppleLoginController> AppleLoginController::Open() {
  return UIManager::Instance().OpenWindow<AppleLoginController>(Path);
}

void AppleLoginController::PrivateAwake() {
  for (const Provider* provider : {&Social, &Apple})
    BindClick(provider->button, {this, [this, provider] { Bind(*provider); }});
  if (AccountManager::Instance().UsesOwnServer()) GetItem<Text>("Root/Desc")->SetTerm("UI_bind_alone");
  BindClick("Root/BGGroup/CloseButton", {this, &AppleLoginController::OnCloseClick}, {}, false);
  BindClick("Dim", {this, [this] { CloseWindowWithinUIMgr(); }}, {}, false);
}

void AppleLoginController::ResetUI() {
  for (const Provider* provider : {&Social, &Apple}) {
    const bool bound = (AccountManager::Instance().*provider->isBound)() && !AccountManager::Instance().NeedsSignIn();
    const auto button = GetItem(provider->button);
    button->Find<Text>("Text")->SetTerm(bound ? "UI_button_connected" : provider->label);
    button->Get<Button>()->SetInteractable(!bound && !waiting_);
  }
  GetItem("Root/Picture/Bound")->SetActive(AccountManager::Instance().HasBindFacebook());
}

void AppleLoginController::Bind(const Provider& provider) {
  if (!fromLogin_) {
    AdLogicManager::Instance().specialOrder = true;
  } else if (&provider == &Social) {
    HotelBI::SendGameEvent(HotelEventType::GameEventLoginTapFacebook, {"login"});
  }
  waiting_ = true;
  ResetUI();
  BindAccount(provider.bind,
              {this, [this, provider = &provider](BindingResult result) { OnResult(*provider, result); }});
}

void AppleLoginController::OnResult(const Provider& provider, BindingResult result) {
  waiting_ = false;
  ResetUI();
  if (!fromLogin_ && &provider == &Social) HotelFBModel::Instance().IsFirstBindPop = false;

  if (result != BindingResult::Bound) {
    if (fromLogin_ && &provider == &Apple && result == BindingResult::Failed)
      HotelBI::SendGameEvent(HotelEventType::GameEventLoginAppleFailed, {"login"});
    CommonUtils::OpenCommonConfirmWindow({.DescString = fromLogin_ ? provider.loginFailed : provider.bindFailed});
  } else if (fromLogin_) {
    SDK::TrackAttribution("social_login");
    GetItem(provider.button)->SetActive(false);
    EventDispatcher::DispatchEvent(Events::LOGIN_STATE_CHANGED);
    PlayerPropertiesManager::Instance().Init();
  } else {
    OnCloseClick();
  }
}

void AppleLoginController::OnCloseClick() {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

}  // namespace larkmoor
