#include "game/config/ExhibitionTables.h"

#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Showroom) {
  const HomeTable<TableRoom> rooms;
  Each(ExhibitionConfigManager::Instance().BaseList, [&](const ExhibitionBase& showroom) {
    Id(rooms, showroom.RoomId);
    Goods(showroom.DecoCoinId);
  });
  Each(ExhibitionConfigManager::Instance().PostCardList, [&](const PostCard& card) {
    EachId(rooms, card.RoomId);
    Text(card.ShareTitle);
    Text(card.ShareDesc);
    Pair("ShareReward", card.ShareReward);
  });
}

}  // namespace larkmoor
