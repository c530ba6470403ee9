// The debug menu's entries for sharing and rating.
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/social/ShareModel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

REGISTER(DebugCfg, DebugTab::Common, "LikeUs\n清空点赞状态和弹框记录", "forget like", "",
         [](DebugCall&) { HotelSave().likeUsData.Clear(); });

REGISTER(DebugCfg, DebugTab::Common, "FBFeedShare", "share test link", "", [](DebugCall& call) {
  if (!FacebookManager::Instance().FeedShare("https://example.org/", "测试", "测试", {}))
    call.Refuse("the player isn't signed in to the Club");
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "分享成就", "share achievement", "", [](DebugCall& call) {
  call.CloseMenu();
  if (!ShareModel::Instance().ShareAchievement("Debug分享成就")) call.Refuse("there is no server");
});
REGISTER(DebugCfg, DebugTab::Common, "分享餐厅", "share hotel", "", [](DebugCall& call) {
  call.CloseMenu();
  if (!ShareModel::Instance().ShareRestaurant(3)) call.Refuse("there is no server");
});
REGISTER(DebugCfg, DebugTab::Common, "模拟分享活动(1分数，2排名/是否新纪录)", "share endless", "",
         [](DebugCall& call) { call.Refuse("there is no endless level whose score or rank could be shared"); });
REGISTER(DebugCfg, DebugTab::Common, "系统邀请", "invite", "", [](DebugCall& call) {
  call.CloseMenu();
  if (!ShareModel::Instance().SystemInvite()) call.Refuse("there is no server, or it doesn't know the player");
});
REGISTER(DebugCfg, DebugTab::Common, "FB邀请", "invite by messenger", "", [](DebugCall& call) {
  call.CloseMenu();
  if (!ShareModel::Instance().MessagerInvite()) call.Refuse("there is no server, or it doesn't know the player");
});

}  // namespace larkmoor
