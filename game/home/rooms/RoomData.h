#pragma once
#include <string>
#include <vector>

namespace larkmoor {

struct StorageItem;
struct StorageNode;
struct StorageRoom;
struct TableRoom;
struct TableRoom_Node;

// A place is reached, then earned, then decorated. It never goes back.
enum class NodeStatus { Lock, Unlock, Own, HaveItemPurchased, AllItemPurchased };
// RedPoint: given as a present, and not yet looked at. Pending is only found in old saves.
enum class ItemStatus { Lock = -1, UnBuy, Pending, Received, RedPoint };

// What the save knows of one room, and the rules by which its places open. It keeps nothing of the save, so it stays
// right when the server sends another.
class RoomData {
 public:
  explicit RoomData(const TableRoom& config);
  const TableRoom& RoomConfig() const { return config_; }
  const std::vector<const TableRoom_Node*>& GetAllNode() const { return nodes_; }

  // Unlocks the first place, and those that follow decorated ones. Free ones are owned at once.
  void Open();
  void Clear();

  NodeStatus GetNodeStatus(int nodeId) const;
  bool IsNodeOwned(int nodeId) const { return GetNodeStatus(nodeId) >= NodeStatus::Own; }
  bool IsNodeDecorated(int nodeId) const { return GetNodeStatus(nodeId) >= NodeStatus::HaveItemPurchased; }
  std::string GetNodeSelectedItemId(int nodeId) const;  // empty if there is none
  void UnlockNode(int nodeId);
  bool BuyNodeSuccess(int nodeId);  // false, and nothing happens, if it is owned already
  void RaiseNodeStatus(int nodeId, NodeStatus status);

  ItemStatus GetItemStatus(int nodeId, const std::string& itemId);  // notices when its key has come

  std::vector<const TableRoom_Node*> SuggestedNodes() const;  // that wait for the player
  int CurrentOwnNodeCount() const { return CountNodes(NodeStatus::Own); }
  int CurrentDecoNodeCount() const { return CountNodes(NodeStatus::HaveItemPurchased); }
  bool IsRoomComplete() const;  // all places that count are decorated
  struct ItemTally {
    int purchased = 0, total = 0;
  };
  ItemTally GetPurchasedItemCount() const;

  StorageNode* FindNode(int nodeId) const;  // its record; none before anything has happened there
  // The records themselves, made if they are missing.
  StorageRoom& GetStorageRoom() const;
  StorageNode& GetNodeStorage(int nodeId) const;
  StorageItem& GetItemStorage(int nodeId, const std::string& itemId);

 private:
  void ReplaceRetiredFurniture();
  int CountNodes(NodeStatus atLeast) const;

  const TableRoom& config_;
  std::vector<const TableRoom_Node*> nodes_;
};

}  // namespace larkmoor
