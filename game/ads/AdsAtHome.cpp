// Gifts for videos on the home screen.
#include "game/ads/DailyRVModel.h"
#include "game/ads/WatchVideoTaskModel.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/HudEntry.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char VideoWindow[] = "VexloUI/WatchVideoUI/WatchVideoUI";

WatchVideoTaskModel& Videos() { return WatchVideoTaskModel::Instance(); }

int VideosWaiting() {
  Videos().TryResetTask();
  return Videos().CanWatchAd();
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckAdTaskPop",
         [] { return WorldCheckModel::ShownIf(DailyRVModel::Instance().ShouldAutoPopAdTask()); });

REGISTER(
    HudEntry, .name = "RewardVideoButton", .side = HudSide::Left, .type = ButtonType::AdTask, .icon = "icons/video",
    .label = "UI_hud_videos", .shown = [] { return Videos().IsInit() && Videos().IsRVUnlocked(); },
    .badge = VideosWaiting, .window = VideoWindow,
    .tap = [] { UIManager::Instance().OpenWindow(VideoWindow, UIWindowType::Normal); });
REGISTER(
    HudEntry, .name = "FreeAdsButton", .side = HudSide::Right, .order = 50, .icon = "icons/television",
    .label = "UI_hud_videos", .shown = [] { return DailyRVModel::Instance().GetOpenStatus(); }, .redPoint = "adstask",
    .window = "VexloUI/AdTaskNew/UIDailyRV");

}  // namespace larkmoor
