#include "engine/platform/Preferences.h"
#include "engine/ui/Button.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/OnlineEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/hotel/PlayerSave.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/AppleLoginManager.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/social/account/AppleLoginController.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/ui/WaitingManager.h"

namespace larkmoor {
namespace {

constexpr float Patience = 30, UnnoticedWait = 0.5f;  // seconds
constexpr float PatienceAlone = 3;                    // of those whose latest hotel can only be on this computer

bool IsFirstTimeCreateAccount() {
  constexpr char Key[] = "IsFirstTimeCreateAccount_LoginCtrl";
  const bool first = !Preferences::Shared().Has(Key);
  Preferences::Shared().SetInt(Key, 0);
  return first;
}

// For their name, say, or which progress to keep. Leaving this scene would take the question away.
bool PlayerIsAsked() {
  const auto window = UIManager::Instance().GetCurrentFocusWindow();
  return window && window->Layer() >= UIWindowLayer::Dialog;
}

void AfterLogin() {
  SDK::TrackAttribution("social_login");
  PlayerPropertiesManager::Instance().Init();
}

void ReportLogin(bool loggedIn) {
  if (!loggedIn) return HotelBI::SendGameEvent(HotelEventType::GameEventConnectSeverFail, {"loginfailed"});
  HotelBI::SendGameEvent(HotelEventType::GameEventFteConnectSeverSuccess);
  if (IsFirstTimeCreateAccount()) HotelBI::SendGameEvent(HotelEventType::GameEventFteCreateProfileSuccess);
}

// Logs the player in by itself and goes home, whatever the answer is: the save on this device is enough to play.
// Opened with `true`, it waits for one of its buttons instead.
class LoginController : public UIWindow {
 public:
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    play_->onClick.Set(this, [this] { Start(LogIn()); });
    social_->onClick.Set(this, &LoginController::OnClickFacebookButton);
    apple_->onClick.Set(this, [] { AppleLoginController::Open()->InitFromLogin(); });
    EventDispatcher::Instance().AddEventListener(Events::LOGIN_STATE_CHANGED, this, &LoginController::ShowButtons);
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const bool waits = args.IsTrue(0);
    GetItem("ButtonGroup")->SetActive(waits);
    GetItem("Greeting")->SetActive(!waits);
    ShowButtons();
    if (!waits) Start(LogIn());
  }

 private:
  void ShowButtons() {
    const bool unbound = !AccountManager::Instance().HasBindFacebook();
    social_->Object().SetActive(unbound && !AppleLoginManager::IsCurrentPlatformSupported());
    apple_->Object().SetActive(unbound && AppleLoginManager::CanShowAppleLogin());
  }

  Routine LogIn() {
    play_->SetInteractable(false);
    const float patience = AccountManager::Instance().MayPlayElsewhere() ? Patience : PatienceAlone;
    WaitingManager::OpenWindow(patience, UnnoticedWait);
    const auto answered = std::make_shared<bool>(false);  // which may be long after this window has gone
    AccountManager::Instance().Login([answered](bool loggedIn) {
      *answered = true;
      if (loggedIn) AfterLogin();
      ReportLogin(loggedIn);
    });

    co_await NextFrame{};
    LarkmoorBiManager::SendGameEvent(GameEventFteEnterLoginScreen);
    PlayerSave::SetUpNewPlayer();
    PlayerSave::RemoveDoubledMaps();

    for (float waited = 0; PlayerIsAsked() || (!*answered && waited < patience);) {
      co_await NextFrame{};
      if (!PlayerIsAsked()) waited += GameClock().RealDelta();
    }
    WaitingManager::CloseWindow();
    ProfileSync::Instance().OnHotelOpens();
    APIManager::Instance().HeartBeat();
    ClientMgr::Instance().BeforeEnterHome();
  }

  void OnClickFacebookButton() {
    WaitingManager::OpenWindow(Patience);
    HotelBI::SendGameEvent(HotelEventType::GameEventFteLoginTapFacebook);
    AccountManager::Instance().BindFacebook({this, &LoginController::OnBound});
  }

  void OnBound(bool bound) {
    WaitingManager::CloseWindow();
    ShowButtons();
    if (bound) return void(Start(LogIn()));  // which finds the player logged in
    HotelBI::SendGameEvent(HotelEventType::GameEventLoginFacebookFailed);
    CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_bind_fb_fail_authen_error_text"});
  }

  TransformBind<Button> play_{this, "ButtonGroup/PlayButton"};
  TransformBind<Button> social_{this, "ButtonGroup/FacebookButton"};
  TransformBind<Button> apple_{this, "ButtonGroup/AppleButton"};
};
REGISTER_WINDOW(LoginController, "RovudED/Login", true);

}  // namespace
}  // namespace larkmoor
