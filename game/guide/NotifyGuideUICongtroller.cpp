#include "game/guide/NotifyGuideUICongtroller.h"

#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char ReportName[] = "pushon_guide_pop";

}  // namespace

REGISTER_WINDOW(NotifyGuideUICongtroller, "VexloUI/Common/PushNews");

Ref<NotifyGuideUICongtroller> NotifyGuideUICongtroller::Open(UIWindowType type) {
  return UIManager::Instance().OpenWindowNew<NotifyGuideUICongtroller>(type);
}

void NotifyGuideUICongtroller::PrivateAwake() {
  BindClick("Root/BGGroup/CloseButton", {this, &NotifyGuideUICongtroller::OnCloseClick}, {}, false);
  BindClick("Root/ConfirmBtn", {this, &NotifyGuideUICongtroller::OnConfirmClick}, {}, false);
  GetItem<Text>("Root/Reward/CountText")
      ->SetText(Format("X{0}", HotelConfigManager::Instance().Global().EnablePushNotifyRewardDiamond));
}

void NotifyGuideUICongtroller::OnOpenWindow(const OpenArgs&) {
  LarkmoorBiManager::SendGameEvent(GameEventPopShow, {{"data1", ReportName}});
}

void NotifyGuideUICongtroller::OnConfirmClick() {
  Allow();
  LarkmoorBiManager::SendGameEvent(GameEventBtnClick, {{"data1", "allow_btn"}, {"data2", ReportName}});
  OnCloseClick();
}

void NotifyGuideUICongtroller::OnCloseClick() {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

}  // namespace larkmoor
