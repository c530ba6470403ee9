// Gifts for videos on the home screen.
#include "game/ads/AdPlacementMonitor.h"
#include "game/ads/AdTaskManager.h"
#include "game/ads/DailyRVModel.h"
#include "game/ads/WatchVideoTaskModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

WatchVideoTaskModel& Videos() { return WatchVideoTaskModel::Instance(); }
DailyRVModel& Shop() { return DailyRVModel::Instance(); }
AdTaskManager& Task() { return AdTaskManager::Instance(); }

int VideosWaiting() {
  // Renews the task first, so that the badge doesn't count by a day that is over.
  Videos().TryResetTask();
  return Videos().CanWatchAd();
}

void MonitorVideos(SceneObject& button) {
  // The placement is fixed when this binds, but the check runs at each look of the monitor, so a
  // button without a video to watch isn't reported.
  AdRewardedVideoPlacementMonitor::Bind(button, Videos().Placement(), [] { return Videos().CanWatchAd(); });
}

int ShopGiftsWaiting() {
  // The state is brought up to date before it is read, as the HUD may ask long after the last
  // change.
  Shop().UpdateRVShopState();
  return Shop().GetCurrentRewardEnable();
}

void OpenShop() {
  UIManager::Instance().OpenWindow(DailyRVModel::Window);
  LarkmoorBiManager::SendGameEvent(GameEventRvrewardHomeIconCount);
}

void OpenTask() {
  // Set before the window opens: AdTaskManager reports each video watched there as from "main" or
  // "adstore" by this.
  Task().IsFromMain = true;
  UIManager::Instance().OpenWindow(AdTaskManager::Window);
  LarkmoorBiManager::SendGameEvent(GameEventAdtaskIconTap, {{"data1", Task().ConfigID()}});
}

}  // namespace

// Despite its name, this asks the video shop, not the ad task.
REGISTER(HomeCheck, "WorldCheckModel.CheckAdTaskPop",
         [] { return WorldCheckModel::ShownIf(Shop().ShouldAutoPopAdTask()); });

// Its `refresh` binds the monitor again, which takes up a changed placement; with the same one, an
// appearance already reported stays reported.
REGISTER(
    HudEntry, .name = "RewardVideoButton", .side = HudSide::Right, .type = ButtonType::AdTask, .icon = "icons/video",
    .label = "ads_videos_button", .shown = [] { return Videos().IsInit() && Videos().IsRVUnlocked(); },
    .badge = VideosWaiting, .window = WatchVideoTaskModel::Window,
    .tap = [] { UIManager::Instance().OpenWindow(WatchVideoTaskModel::Window, UIWindowType::Normal); },
    .refresh = MonitorVideos);

REGISTER(
    HudEntry, .name = "FreeAdsButton", .side = HudSide::Right, .order = 50, .icon = "icons/television",
    .label = "ads_shop_button", .shown = [] { return Shop().GetOpenStatus(); }, .badge = ShopGiftsWaiting,
    .window = DailyRVModel::Window, .tap = OpenShop);

// Has no badge function: its red point is the one that AdTaskManager sets under the same name, so
// the two strings must match. The button stays away until InitData has found a row, as
// GetOpenStatus needs one.
REGISTER(
    HudEntry, .name = "AdTaskButton", .side = HudSide::Right, .order = 51, .icon = "icons/ticket",
    .label = "ads_task_button", .shown = [] { return Task().GetOpenStatus(); }, .redPoint = "adstask",
    .window = AdTaskManager::Window, .tap = OpenTask);

// Reports the icon only if the task is open at the moment the HUD opens; one that opens later
// isn't reported until the next time.
REGISTER(OnHudOpen, [] {
  if (Task().GetOpenStatus()) LarkmoorBiManager::SendGameEvent(GameEventAdtaskIconShow, {{"data1", Task().ConfigID()}});
});

}  // namespace larkmoor
