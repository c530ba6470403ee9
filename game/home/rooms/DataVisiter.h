#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/config/RoomTables.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Looks things up in the tables of the home. They are read once, so a pointer to a row may be kept; none means that
// there is no such row. Of two rows with one id the first counts.
class DataVisiter : public Manager<DataVisiter> {
 public:
  const std::vector<TableRoom>& GetRooms() const { return rooms_; }
  const TableRoom* GetRoomCfg(int roomId) const;
  const TableRoom_Reward* GetRoomRewardCfg(int roomId) const;

  std::vector<const TableRoom_Node*> GetRoomNodeCfg(int roomId) const;  // in the order of their table
  const TableRoom_Node* GetNodeConfigById(int nodeId) const;
  const TableRoom_Node* GetNodeConfigByItem(int furnitureId) const;
  const TableRoom_ItemType* GetTableItemType(int typeId) const;

  const std::vector<TableRoom_Item>& GetRoomItemConfig() const { return items_; }
  const TableRoom_Item* GetItemConfig(int furnitureId) const;
  const TableRoom_Item* GetItemConfig(std::string_view itemId) const;
  static int NodeIdOf(const std::string& itemId);  // 9000101 of "9000101_2"

  int GetGlobalNumberConfig(std::string_view key) const;          // 0 without a row
  std::string GetGlobalStringConfig(std::string_view key) const;  // empty without a row

  void OnWake() override;

 private:
  std::vector<TableRoom> rooms_;
  std::vector<TableRoom_Node> nodes_;
  std::vector<TableRoom_Item> items_;
  std::vector<TableRoom_ItemType> types_;
  std::vector<TableRoom_Reward> rewards_;
};

}  // namespace larkmoor
