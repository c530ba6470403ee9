#include "game/config/HomeTables.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Stories) {
  const auto& game = RavadIvodConfigManager::Instance();
  Each(game.TutorialList, [&](const HotelTutorialConfig& step) {
    if (!step.Tips.empty()) Text(step.Tips);  // some guides only show the hand
    Pair("Pos", step.Pos);
    Pair("Pos2", step.Pos2);
  });
  Each(game.HotelReputationList, [&](const HotelReputation& level) {
    Rewards(level.RewardIds, level.RewardNums);
    EachId(game.HotelCommentList, level.CommentIdList);
    Text(level.HotelDescription);
    for (const std::string& image :
         {level.HotelImageIcon, level.HotelImage, level.HotelBackImage, level.HotelUpgradeIcon})
      Picture(image);
  });
  Each(game.HotelCommentList, [&](const HotelCommentConfig& comment) {
    Picture(comment.CommentImage);
    Text(comment.CommentName);
    Text(comment.CommentMain);
  });
  Need(!game.UserPortraitList.empty(), "userportrait needs a row");  // for players, and for their rivals
  Each(game.UserPortraitList, [&](const UserPortaitConfig& portrait) {
    Id(game.ItemsList, portrait.ItemId);
    Picture(portrait.Image);
    if (portrait.UnlockType) Text(portrait.UnlockTip);
  });
  Each(game.PushNotificationList, [&](const NotificationConfig& notice) { Text(notice.Text); });
}

}  // namespace larkmoor
