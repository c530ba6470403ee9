/*
 * Reads and changes one room's part of the save, and applies the rules by which places and
 * furniture open. Each call looks its records up anew. The Find functions return null where
 * nothing is recorded, while the Get...Storage functions create what is missing, so plain
 * questions should go through the former. Open first repairs retired choices, then unlocks the
 * starting places and the followers of decorated ones; UnlockNode passes places without a cost on
 * to BuyNodeSuccess, which also numbers them in the order in which they were earned.
 */
#include "game/home/rooms/RoomData.h"

#include <algorithm>

#include "game/config/ItemData.h"
#include "game/core/Format.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr int UnlockByExternal = 2;

// Furniture unknown to the tables counts as unlocked.
bool StartsLocked(const TableRoom_Item* item) {
  return item && (item->Unlock_lv > 0 || item->unlockType == UnlockByExternal);
}

StorageItem* FindItem(StorageNode* node, const std::string& itemId) {
  return node ? node->items.Find([&](const StorageItem& item) { return *item.id == itemId; }) : nullptr;
}

}  // namespace

RoomData::RoomData(const TableRoom& config)
    : config_(config), nodes_(DataVisiter::Instance().GetRoomNodeCfg(config.id)) {}

// Furniture that has left the tables gives way to another piece of its place, which the player then owns.
void RoomData::ReplaceRetiredFurniture() {
  for (const TableRoom_Node* node : nodes_) {
    const std::string gone = GetNodeSelectedItemId(node->id);
    // Left alone: places without a choice, and choices that the tables still have.
    if (gone.empty() || DataVisiter::Instance().GetItemConfig(gone)) continue;
    const auto& rows = DataVisiter::Instance().GetRoomItemConfig();
    const auto isHere = [&](const TableRoom_Item& row) { return DataVisiter::NodeIdOf(row.itemId) == node->id; };
    const auto isOwned = [&](const TableRoom_Item& row) {
      const StorageItem* item = isHere(row) ? FindItem(FindNode(node->id), row.itemId) : nullptr;
      return item && ItemStatus(*item->status) == ItemStatus::Received;
    };
    auto other = std::ranges::find_if(rows, isOwned);
    // A piece the player already owns comes first, then the first row of the place. If the place
    // has no rows left, its choice becomes empty.
    if (other == rows.end()) other = std::ranges::find_if(rows, isHere);
    const std::string next = other == rows.end() ? "" : other->itemId;
    Log::Warning(Format("there is no furniture {0} any more: '{1}' takes its place", gone, next));
    GetNodeStorage(node->id).selectedItemId = next;
    if (!next.empty()) GetItemStorage(node->id, next).status = int(ItemStatus::Received);
  }
}

void RoomData::Open() {
  // Comes before the loop, which goes by the selections: a replaced choice must still open the
  // places after it.
  ReplaceRetiredFurniture();
  if (!config_.IsExhibitionRoom && config_.Start_Node > 0) UnlockNode(config_.Start_Node);
  for (const TableRoom_Node* node : nodes_) {
    if (config_.IsExhibitionRoom && node->isExhibitionItem) UnlockNode(node->id);
    if (GetNodeSelectedItemId(node->id).empty()) continue;
    // A follower that is free becomes owned here, but its own followers wait until it has a
    // selection.
    for (const int next : node->Node_Next) UnlockNode(next);
  }
}

void RoomData::Clear() { HomeSave().rooms.Remove(config_.id); }

StorageRoom& RoomData::GetStorageRoom() const {
  StorageRoom& room = HomeSave().rooms.GetOrAdd(config_.id);
  room.id = config_.id;
  return room;
}

// Creates the room's record too if need be, so even a call from a const method can add to the
// save.
StorageNode& RoomData::GetNodeStorage(int nodeId) const {
  StorageNode& node = GetStorageRoom().nodes.GetOrAdd(nodeId);
  node.id = nodeId;
  return node;
}

StorageNode* RoomData::FindNode(int nodeId) const {
  StorageRoom* room = HomeSave().rooms.Find(config_.id);
  return room ? room->nodes.Find(nodeId) : nullptr;
}

NodeStatus RoomData::GetNodeStatus(int nodeId) const {
  const StorageNode* node = FindNode(nodeId);
  return node ? NodeStatus(*node->status) : NodeStatus::Lock;
}

std::string RoomData::GetNodeSelectedItemId(int nodeId) const {
  const StorageNode* node = FindNode(nodeId);
  return node ? *node->selectedItemId : "";
}

void RoomData::RaiseNodeStatus(int nodeId, NodeStatus status) {
  // Relies on the order of NodeStatus. A lower or equal status changes nothing, so repeating Open
  // can't set a decorated place back.
  if (GetNodeStatus(nodeId) < status) GetNodeStorage(nodeId).status = int(status);
}

void RoomData::UnlockNode(int nodeId) {
  const TableRoom_Node* node = DataVisiter::Instance().GetNodeConfigById(nodeId);
  // Node_Next may name a place of another room; that one is left as it is.
  if (!node || node->Nod_Room_ID != config_.id) return;
  RaiseNodeStatus(nodeId, NodeStatus::Unlock);
  // An empty or zero cost makes the place owned at once. If it was owned before, BuyNodeSuccess
  // returns without numbering it again.
  if (ItemData::Parse(node->Unlock_Cost).count < 1) BuyNodeSuccess(nodeId);
}

bool RoomData::BuyNodeSuccess(int nodeId) {
  if (IsNodeOwned(nodeId)) return false;
  RaiseNodeStatus(nodeId, NodeStatus::Own);
  StorageRoom& room = GetStorageRoom();
  // The count is taken before it grows: the first place gets 0 and leaves the count at 1, the
  // second gets 1. Room's final show sorts by these numbers.
  GetNodeStorage(nodeId).purchasedOrder = *room.purchasedNodeCount;
  room.purchasedNodeCount += 1;
  return true;
}

StorageItem& RoomData::GetItemStorage(int nodeId, const std::string& itemId) {
  const TableRoom_Item* row = DataVisiter::Instance().GetItemConfig(itemId);
  StorageNode& node = GetNodeStorage(nodeId);
  StorageItem* item = FindItem(&node, itemId);
  if (!item) {
    item = &node.items.Add();
    item->id = itemId;
    // Decided once, when the record is made. Later calls go by the stored flag, so a piece that
    // has been unlocked stays so.
    item->locked = StartsLocked(row);
  }
  // Furniture locked by level doesn't pass here; its flag isn't touched by holding an item.
  const bool waitsForKey = item->locked && row && row->unlockType == UnlockByExternal;
  if (waitsForKey && HotelItemModel::Instance().ItemNumber(row->unlockItemID) > 0) {
    item->locked = false;
    // Without isShow the piece is merely unlocked and keeps its status, so it still has to be
    // bought.
    if (row->isShow) item->status = int(ItemStatus::RedPoint);
  }
  return *item;
}

ItemStatus RoomData::GetItemStatus(int nodeId, const std::string& itemId) {
  // Looking at ordinary furniture leaves no trace in the save.
  if (!FindItem(FindNode(nodeId), itemId) && !StartsLocked(DataVisiter::Instance().GetItemConfig(itemId)))
    return ItemStatus::UnBuy;
  // For furniture that starts locked this makes a record, and may unlock it on the way if the
  // player holds its key. The lock outweighs whatever status is stored.
  const StorageItem& item = GetItemStorage(nodeId, itemId);
  return item.locked ? ItemStatus::Lock : ItemStatus(*item.status);
}

std::vector<const TableRoom_Node*> RoomData::SuggestedNodes() const {
  std::vector<const TableRoom_Node*> suggested;
  for (const TableRoom_Node* row : nodes_) {
    StorageNode* node = FindNode(row->id);
    if (!node) continue;
    const auto status = NodeStatus(*node->status);
    const bool hasNews = node->items.Find([](const StorageItem& item) { return *item.newStatus; });
    // Reached or earned but not yet decorated, or with a piece marked as new. A place without a
    // record is left out above.
    if (status == NodeStatus::Unlock || status == NodeStatus::Own || hasNews) suggested.push_back(row);
  }
  return suggested;
}

int RoomData::CountNodes(NodeStatus atLeast) const {
  return int(std::count_if(nodes_.begin(), nodes_.end(), [&](const TableRoom_Node* node) {
    // Places with a Node_Count are left out of the tally, whatever their status.
    return !node->Node_Count && GetNodeStatus(node->id) >= atLeast;
  }));
}

bool RoomData::IsRoomComplete() const {
  // A room without places is not complete; all_of alone would say that it is. Special places and
  // those with a Node_Count don't hold the room up.
  return !nodes_.empty() && std::all_of(nodes_.begin(), nodes_.end(), [&](const TableRoom_Node* node) {
    return node->is_Specail == 1 || node->Node_Count || IsNodeDecorated(node->id);
  });
}

RoomData::ItemTally RoomData::GetPurchasedItemCount() const {
  ItemTally tally;
  for (const TableRoom_Item& row : DataVisiter::Instance().GetRoomItemConfig()) {
    // The table covers all rooms, so rows are picked by the room's resource number.
    if (row.RoomRes_id != config_.RoomRes_id) continue;
    const StorageItem* item = FindItem(FindNode(DataVisiter::NodeIdOf(row.itemId)), row.itemId);
    // A present still marked RedPoint adds to the total but not to the purchased ones.
    tally.purchased += item && ItemStatus(*item->status) == ItemStatus::Received;
    ++tally.total;
  }
  return tally;
}

}  // namespace larkmoor
