#include "game/guide/NotifyGuideUICongtroller.h"

#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/core/Format.h"
#include "game/flow/NotificationManager.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char ReportName[] = "pushon_guide_pop";

}  // namespace

REGISTER_WINDOW(NotifyGuideUICongtroller, "VexloUI/Common/PushNews");

REGISTER(HomeCheck, "WorldCheckModel.CheckNotifyGuide", [] {
  return WorldCheckModel::ShownIf(
      HotelWorldGuideManager::Instance().OpenGuide &&
      NotificationManager::Instance().TryPopOpenNotifyGuide(ClientMgr::Instance().EnterGameTimeStamp));
});
FILL_HOOK(NotificationManager::OpenGuideUi, [] { return bool(NotifyGuideUICongtroller::Open()); });
FILL_HOOK(NotificationManager::GiveReward, [](int diamonds) {
  Rewards::Give({{ResourceId::Diamond, diamonds}}, {BiEventLarkmoor::ItemChangeReason::EnableNotification}, {});
});

Ref<NotifyGuideUICongtroller> NotifyGuideUICongtroller::Open(UIWindowType type) {
  return UIManager::Instance().OpenWindowNew<NotifyGuideUICongtroller>(type);
}

void NotifyGuideUICongtroller::PrivateAwake() {
  BindClick("Root/BGGroup/CloseButton", {this, &NotifyGuideUICongtroller::OnCloseClick}, {}, false);
  BindClick("Root/ConfirmBtn", {this, &NotifyGuideUICongtroller::OnConfirmClick}, {}, false);
  GetItem<Text>("Root/Reward/CountText")
      ->SetText(Format("x{0}", HotelConfigManager::Instance().Global().EnablePushNotifyRewardDiamond));
  GetItem("Root/Reward/Check")->SetActive(HotelSave().isNotifyEnable);  // it comes only once
}

void NotifyGuideUICongtroller::OnOpenWindow(const OpenArgs&) {
  LarkmoorBiManager::SendGameEvent(GameEventPopShow, {{"data1", ReportName}});
}

void NotifyGuideUICongtroller::OnConfirmClick() {
  NotificationManager::Instance().SetUserNotificationEnabled(true);
  LarkmoorBiManager::SendGameEvent(GameEventBtnClick, {{"data1", "allow_btn"}, {"data2", ReportName}});
  OnCloseClick();
}

void NotifyGuideUICongtroller::OnCloseClick() {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

}  // namespace larkmoor
