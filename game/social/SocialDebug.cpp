// The debug menu's entries for sharing and rating.
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

REGISTER(DebugCfg, DebugTab::Common, "LikeUs\n清空点赞状态和弹框记录", "forget like", "",
         [](DebugCall&) { HotelSave().likeUsData.Clear(); });

REGISTER(DebugCfg, DebugTab::Common, "FBFeedShare", "share test link", "", [](DebugCall& call) {
  if (!FacebookManager::Instance().FeedShare("https://example.org/", "测试", "测试", {}))
    call.Refuse("the player isn't signed in to the Club");
  call.CloseMenu();
});

}  // namespace larkmoor
