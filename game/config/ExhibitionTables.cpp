#include "game/config/ExhibitionTables.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"
#include "game/core/Format.h"

namespace larkmoor {

CHECK_TABLES(Showroom) {
  constexpr int ByPrize = 2, Furniture = 102;
  const HomeTable<TableRoom> rooms;
  const HomeTable<TableRoom_Node> nodes;
  const HomeTable<TableRoom_Item> pieces;
  const auto& goods = RavadIvodConfigManager::Instance().ItemsList;
  Each(ExhibitionConfigManager::Instance().BaseList, [&](const ExhibitionBase& showroom) {
    Id(rooms, showroom.RoomId);
    Goods(showroom.DecoCoinId);
    const TableRoom* room = rooms.Find(showroom.RoomId);
    Need(room && room->IsExhibitionRoom && room->id > 500, "its room must be an IsExhibitionRoom with an id above 500");
  });
  // Prizes are won as goods, and lie in the showroom as the choices of that name, or in a room as their SubId.
  Each(goods, [&](const HotelItemConfig& prize) {
    const TableRoom_Item* own = prize.Type == Furniture ? pieces.Find(prize.SubId) : nullptr;
    Need(prize.Type != Furniture || (own && own->unlockType == ByPrize && own->unlockItemID == prize.Id),
         Format("room_item needs a choice with the id {0} and the unlockItemID {1}", prize.SubId, prize.Id));
    if (prize.Type != HotelItemConfig::ShowroomPiece) return;
    const auto piece = std::ranges::find(pieces, prize.Name, &TableRoom_Item::itemId);
    Need(piece != pieces.end() && piece->unlockType == ByPrize && piece->unlockItemID == prize.Id,
         Format("room_item needs a choice {0} with the unlockItemID {1}", prize.Name, prize.Id));
  });
  Each(pieces, [&](const TableRoom_Item& piece) {
    if (piece.unlockType == ByPrize) Id(goods, piece.unlockItemID);
    if (!piece.unlockDesc.empty()) Text(piece.unlockDesc);
  });
  Each(nodes, [&](const TableRoom_Node& place) {
    const std::string name = std::to_string(place.id) + "_";
    const auto shown = std::ranges::count_if(
        pieces, [&](const TableRoom_Item& piece) { return piece.isShow && piece.itemId.starts_with(name); });
    Need(!place.isExhibitionItem || shown > 1, "a place of the showroom needs two choices with isShow");
  });
  Each(ExhibitionConfigManager::Instance().PostCardList, [&](const PostCard& card) {
    EachId(rooms, card.RoomId);
    Text(card.ShareTitle);
    Text(card.ShareDesc);
    Pair("ShareReward", card.ShareReward);
  });
  Each(RavadIvodConfigManager::Instance().PostcardList, [&](const PostcardConfig& card) {
    Id(rooms, card.RoomId);
    Need(!ExhibitionConfigManager::Instance().PostCardOf(card.RoomId), "its room is shared by exhibition already");
    Picture(card.TabImage);
    for (const auto& key : {card.RoomName, card.ActivityTime, card.ActivityDesc, card.ShareTitle, card.ShareDesc})
      Text(key);
    Pair("ShareReward", card.ShareReward);
  });
}

}  // namespace larkmoor
