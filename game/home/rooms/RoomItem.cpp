/*
 * Answers for one piece of furniture by joining its table row with its record in the save. It
 * stores no state itself: status and selection go through its node to the room's RoomData, under
 * the piece's GraphicId.
 */
#include "game/home/rooms/RoomItem.h"

#include "game/config/ConfigSprite.h"
#include "game/config/ResourceId.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/sdk/storage/StorageHome.h"

namespace larkmoor {
namespace {

std::vector<ItemData> Amounts(const std::string& text) {
  std::vector<ItemData> amounts = ItemData::ParseList(text);
  // Entries below 1 are dropped, so a price of zero leaves an empty list, which IsFree takes as
  // free.
  std::erase_if(amounts, [](const ItemData& amount) { return amount.count < 1; });
  return amounts;
}

}  // namespace

// "9000101_2" gives "2". Without an underscore the whole id is returned, since npos + 1 is 0.
std::string RoomItem::Look() const { return GraphicId().substr(GraphicId().find('_') + 1); }

SpritePtr RoomItem::Icon() const {
  const SpritePtr own = RoomPicture::Icon(config_.RoomRes_id, GraphicId());
  return own ? own : ConfigSprite(config_.beijzhu6);
}

std::vector<ItemData> RoomItem::Price() const { return Amounts(config_.Item_Price); }

std::vector<ItemData> RoomItem::ItemReward() const { return Amounts(config_.Item_Award); }

bool RoomItem::IsMagicWandItem() const {
  return Status() == ItemStatus::UnBuy && std::ranges::count(Price(), ResourceId::MagicWand, &ItemData::id) > 0;
}

ItemStatus RoomItem::Status() const { return node_.GetRoom().Data().GetItemStatus(node_.Id(), GraphicId()); }

void RoomItem::Receive() {
  node_.GetRoom().Data().GetItemStorage(node_.Id(), GraphicId()).status = int(ItemStatus::Received);
  // Comes after the new status is stored, so that the node finds the piece already received.
  node_.RefreshNodeStatus();
}

void RoomItem::SaveSelection() { node_.GetRoom().Data().GetNodeStorage(node_.Id()).selectedItemId = GraphicId(); }

}  // namespace larkmoor
