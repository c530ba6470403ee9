// The debug menu's entries that belong to no feature: common windows, services, and the program itself.
#include "engine/platform/Preferences.h"
#include "game/app/PrivacyModel.h"
#include "game/core/Format.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/BlurBackground.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/WaitingManager.h"
#include "game/ui/WindowClass.h"

namespace larkmoor {
namespace {

constexpr char ContactWindow[] = "VexloUI/ContactUs/ContactUs";

// --- Windows

constexpr struct {
  const char *title, *english, *path;
} Windows[] = {
    {"更新公告&奖励", "open version gift", "VexloUI/NewVersionReward/NewVersionReward"},
    {"强制弹出隐私协议", "open privacy terms", "PrivacyPolicy/PrivacyPolicy"},
    {"Like Us", "open like us", "VexloUI/LikeUS/FBLikeUS"},
    {"Rate Us", "open rate us", "VexloUI/RateUs/RateUs"},
};

// Called anew whenever the entries are gathered, so a window without a class at that moment gets
// no entry, and may get one later.
std::vector<DebugCfg> OpenersOfKnownWindows() {
  std::vector<DebugCfg> entries;
  for (const auto& window : Windows) {
    if (!WindowClass::Find(window.path)) continue;
    // The path is copied into the callback, which outlives the loop. It points to a string
    // literal, so it stays valid.
    entries.push_back({DebugTab::Common, window.title, window.english, "", [path = window.path](DebugCall& call) {
                         UIManager::Instance().OpenWindow(path);
                         call.CloseMenu();
                       }});
  }
  return entries;
}
// Registered as a list and not as single entries, because how many there are is known only when it
// is called.
REGISTER(DebugCfgList, OpenersOfKnownWindows);

// For entries that do nothing but show a dialog. The notice is moved on, so callers hand over one
// they no longer need.
void Tell(DebugCall& call, NoticeUIData notice, UIWindowType type = UIWindowType::PopupTip) {
  CommonUtils::OpenCommonConfirmWindow(std::move(notice), type);
  call.CloseMenu();
}

// Takes any number of arguments because the preprocessor splits at commas inside braces, as in the
// notices below; __VA_ARGS__ puts them together again.
#define COMMON_ENTRY(...) REGISTER(DebugCfg, DebugTab::Common, __VA_ARGS__)

COMMON_ENTRY("打开通用弹框", "common dialog", "",
             [](DebugCall& call) { Tell(call, {.DescString = "UI_bind_fb_fail_authen_error_text"}); });
COMMON_ENTRY("TipNetworkError", "download error", "", [](DebugCall& call) {
  Tell(call,
       {.DescString = "UI_download_resources_error",
        .OKButtonText = "UI_button_retry_text",
        .HasCancelButton = true,
        .CancelButtonText = "UI_download_later",
        .HasCloseButton = false,
        .NoTweenClose = true},
       UIWindowType::SystemPopupTip);
});
COMMON_ENTRY("强制弹出礼包补单失败", "purchase error", "", [](DebugCall& call) {
  // Runs when OK is tapped, long after the entry has returned, and so captures nothing. Without a
  // class for the contact window, OK opens nothing.
  const auto contact = [] {
    if (WindowClass::Find(ContactWindow)) UIManager::Instance().OpenWindow(ContactWindow);
  };
  Tell(call, {.DescString = "UI_store_common_offlineerr_text", .OKCallback = contact, .HasCloseButton = false});
});
COMMON_ENTRY("菊花测试", "busy window", "", [](DebugCall& call) {
  WaitingManager::OpenWindow(/*timeOut=*/10, /*delay=*/5);
  call.CloseMenu();
});

// --- The player and the services

COMMON_ENTRY("隐私协议", "ask for consent", "", [](DebugCall& call) {
  // The menu stays open here, so that the answer can be read in it.
  if (!PrivacyModel::ShouldShowPrivacy()) return call.Show("it isn't needed");
  PrivacyModel::TryToShowPrivacy();
  call.CloseMenu();
});
COMMON_ENTRY("重置GDPR", "withdraw consent and quit", "", [](DebugCall&) {
  // Has to be set before the program is told to quit.
  HotelSave().privacy_agreed = false;
  DebugCmdExecute::QuitApp();
});
COMMON_ENTRY("修改用户注册时间", "backdate install", "seconds", [](DebugCall& call) {
  // Without a value it goes back one day. The 64-bit factor matters: 30 days are 2,592,000
  // seconds, and their 2,592,000,000 milliseconds don't fit into a 32-bit int.
  const int64_t now = Utils::TotalMilliseconds(), time = now - call.Int(1, CommonUtils::SecondsADay) * int64_t{1000};
  // Negative seconds would lead past now, and too many would lead below zero, which the unsigned
  // field can't hold. The lines after this count on Refuse not coming back.
  if (time < 0 || time > now) call.Refuse("that is no time in the past");
  CommonSave().installedAt = uint64_t(time);
  call.Show("New register time\n" + Utils::GetTimeStampDateString(time));
});
COMMON_ENTRY("BI测试", "test report", "first, second", [](DebugCall& call) {
  HotelBI::SendGameEvent(HotelEventType::GameEventFteLoginTapFacebook, {call.Text(1), call.Text(2)});
});
COMMON_ENTRY("GetConfig", "ask oldest version", "", [](DebugCall& call) {
  // The reply comes when the menu is already closed, so it is shown in a window of its own. The
  // callbacks hold a copy of this lambda and never touch the call, which may be gone by then.
  const auto show = [](std::string text) { CommonUtils::OpenCommonConfirmWindow({.DescString = std::move(text)}); };
  APIManager::Instance().Send(
      CGetConfig{.Route = "minSupportAppVer"},
      [show](const SGetConfig& reply) { show(reply.Config ? reply.Config->Json : "the server names none"); },
      [show](const ApiError& error) { show(error.Text()); });
  call.CloseMenu();
});

// --- The program

COMMON_ENTRY("测试3", "show values", "first, second",
             [](DebugCall& call) { call.Show(Format("'{0}' '{1}'", call.Text(1), call.Text(2))); });
COMMON_ENTRY("强制显示多语言key", "show text keys", "", [](DebugCall& call) {
  // Switched on before the scene changes, so that Loading and then Login are entered with keys in
  // place of texts.
  LocalizationManager::Instance().ForceShowKey();
  SceneFsm::Instance().ChangeScene(SceneType::Loading, {SceneType::Login});
  call.CloseMenu();
});
COMMON_ENTRY("设置菜单(逗号分隔,空则恢复)", "set food menu", "ids", [](DebugCall& call) {
  // The label "ids" has no comma in it, so a script's whole rest of the line arrives as the first
  // value, with its own commas: "601,602" stays one text. An empty one clears the setting.
  GameStaticMemberManager::Instance().DebugFoodId = call.Text(1);
  if (call.Text(1).empty()) call.Show("clear debug menu successfully!");
});
COMMON_ENTRY("切换模糊转场开启状态", "switch blur", "", [](DebugCall& call) {
  // The stored number says that blur is off, the reverse of what the answer tells. If it was 1, 0
  // is written and the answer is "blur is on".
  const bool wasOff = Preferences::Shared().GetInt(BlurBackground::OffKey);
  Preferences::Shared().SetInt(BlurBackground::OffKey, !wasOff);
  call.Show(wasOff ? "blur is on" : "blur is off");
});
COMMON_ENTRY("抗锯齿", "smooth room pictures", "1 or 4 samples", [](DebugCall& call) {
  // Checked first, so no other number reaches the render textures.
  if (call.Int(1) != 1 && call.Int(1) != 4) call.Refuse("say 1 or 4");
  DebugCmdExecute::SetRenderTextureAntiAliasing(call.Int(1));
});

// --- What pops up at home

REGISTER(DebugCfg, DebugTab::PopupRules, "重置", "allow all popups", "",
         [](DebugCall&) { DebugCmdExecute::ClearPopupInterval(); });
REGISTER(DebugCfg, DebugTab::PopupRules, "模拟弹出检查链", "Recheck", "", [](DebugCall& call) {
  WorldCheckModel::Instance().RestartCheck();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::PopupRules, "去掉首次进入标记", "end first login", "", [](DebugCall&) {
  // The flag and the popup check are told separately; changing the flag alone would leave
  // WorldCheckModel uninformed.
  ClientMgr::Instance().IsFirstLogin = false;
  WorldCheckModel::Instance().FirstLoginOver();
});

}  // namespace
}  // namespace larkmoor
