#include "engine/platform/Notices.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/SocialEvents.h"
#include "game/flow/NotificationManager.h"
#include "game/flow/SetModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/HomeHooks.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/settings/LanguageModel.h"
#include "game/home/settings/SettingsWindows.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/AppleLoginManager.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/HapticsManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using Report = HotelEventType;
constexpr char Here[] = "settings";  // in reports
constexpr char BindingWindow[] = "VexloUI/AppleLogin/AppleLogin";
constexpr char ContactWindow[] = "VexloUI/ContactUs/ContactUs";
constexpr char ProfileWindow[] = "VexloUI/PersonalInformation/PersonalInformationMain";

bool IsConnected() {
  const AccountManager& account = AccountManager::Instance();
  return account.HasBindFacebook() && !account.NeedsSignIn();
}

void Open(const char* path) { UIManager::Instance().OpenWindow(path); }

void OpenProfile() {
  Open(ProfileWindow);
  HotelBI::SendGameEvent(Report::GameEventProfileEntrance);
}

}  // namespace

// The settings. What this device can't do, or the player can't do yet, isn't shown.
class HotelSetController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &HotelSetController::OnClickCloseButton}, {}, false);
    BindClick("Dim", {this, &HotelSetController::OnClickCloseButton}, {}, false);
    BindSwitch("ButtonMusic", [](bool on) { SetModel::Instance().SetMusicClose(!on); });
    BindSwitch("ButtonSound", [](bool on) { SetModel::Instance().SetSoundClose(!on); });
    BindSwitch("ButtonPush", [](bool on) { NotificationManager::Instance().SetUserNotificationEnabled(on); });
    BindSwitch("ShakeToggle", [](bool on) {
      SetModel::Instance().SetShakeEnable(on);
      HapticsManager::Haptics(HapticTypes::Light);
    });
    switches_->Need("ShakeToggle")->SetActive(HapticsManager::Avaiable());

    constexpr bool apple = AppleLoginManager::IsCurrentPlatformSupported();
    BindClick("Root/Ways/ButtonMultilingual", [] { Open(SettingsWindows::ChooseLanguage); });
    BindClick("Root/Ways/FBButton", {this, &HotelSetController::OnClickFBButton})->SetActive(!apple);
    BindClick("Root/Ways/AppleButton", [] { Open(BindingWindow); })->SetActive(apple);
    BindClick("Root/Ways/ContactButton", {this, &HotelSetController::OpenContact})
        ->SetActive(WindowClass::Find(ContactWindow));
    BindClick("Root/Ways/HeadIconButton", OpenProfile);
    EventDispatcher::Instance().AddEventListener(Events::ChangePortrait, this, &HotelSetController::ReloadUi);
  }

  void OnOpenWindow(const OpenArgs&) override {
    constexpr float ComingIn = 0.3f;
    ReloadUi();
    After(ComingIn, [] { HotelWorldGuideManager::Instance().CheckContinue(); });
    HotelBI::SendGameEvent(Report::GameEventSettingsOpen);
  }
  void OnReloadWindow() override { ReloadUi(); }
  void OnAndroidBackDown() override { OnClickCloseButton(); }

  void ReloadUi() {
    const SetModel& settings = SetModel::Instance();
    SwitchOf("ButtonMusic")->SetOnSilently(!settings.MusicClose());
    SwitchOf("ButtonSound")->SetOnSilently(!settings.SoundClose());
    SwitchOf("ShakeToggle")->SetOnSilently(settings.ShakeEnable());
    switches_->Need("ButtonPush")->SetActive(Notices::CanBeSeen());
    SwitchOf("ButtonPush")->SetOnSilently(NotificationManager::IsUserNotificationEnabled());

    for (const Language& language : LanguageModel::GetCfg()) {
      if (language.LKey == LanguageModel::GetLocale())
        GetItem<Text>("Root/Ways/ButtonMultilingual/Text")->SetText(std::string(language.DisStr));
    }
    const bool bound = IsConnected();
    GetItem<Text>("Root/Ways/FBButton/Text")->SetTerm(bound ? "UI_button_connected" : "UI_login_fb_login");
    GetItem("Root/Ways/FBButton/Bound")->SetActive(bound);

    const SpritePtr portrait = HomeHooks::PlayerPortrait();
    GetItem("Root/Ways/HeadIconButton")->SetActive(bool(portrait));
    GetItem<Image>("Root/Ways/HeadIconButton/Icon")->sprite = portrait;

    const APIManager& server = APIManager::Instance();
    const bool cutOff = !server.session.host.empty() && !server.HasLogin();
    GetItem<Text>("Root/Text/UserID")
        ->SetText(Localized(cutOff ? "UI_settings_cut_off" : "UI_settings_player",
                            Utils::PlayerIdToString(CommonSave().playerId)));
    GetItem<Text>("Root/Text/Version")->SetText(VersionManager::Instance().GetResDesplayVersion());
  }

  Ref<Toggle> SwitchOf(std::string_view name) const { return PartOf<Toggle>(*switches_->Need(name), "Switch"); }

  // The click comes last: so it is heard when sounds are switched on, and not when they are switched off.
  void BindSwitch(std::string_view name, void (*set)(bool)) {
    SwitchOf(name)->sound.clear();
    SwitchOf(name)->onChange.Set([set](bool on) {
      set(on);
      AudioManager::Instance().PlaySound("sfx_ui_Common_ClickButton");
    });
  }

  void OnClickFBButton() {
    const bool connected = IsConnected();
    if (connected) HotelBI::SendGameEvent(Report::GameEventBindFacebookBind, {Here});
    Leave();
    if (connected) return HomeHooks::LeaveClub();
    UIManager::Instance().OpenWindow(UINameConst::ClubPromptUI, {Here});
  }

  void OpenContact() {
    HotelBI::SendGameEvent(Report::GameEventContactUs, {Here});
    UIManager::Instance().OpenWindow(ContactWindow, UIWindowType::PopupTip, {}, UIWindowLayer::Waiting);
    HideUI();  // it would look out from behind
  }

  void OnClickCloseButton() {
    AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
    Leave();
    UIMainGroupController::TryAnimShow(this);
  }

  TransformBind<SceneObject> switches_{this, "Root/ButtonObject"};
};
REGISTER_WINDOW(HotelSetController, SettingsWindows::Settings);

}  // namespace larkmoor
