#include "game/home/rooms/DataVisiter.h"

#include <algorithm>
#include <cstdlib>

#include "game/config/GlobalTables.h"
#include "game/sdk/core/TableManager.h"

namespace larkmoor {
namespace {

template <class Row, class Column, class Value>
const Row* First(const std::vector<Row>& rows, Column Row::*column, const Value& value) {
  const auto found = std::find_if(rows.begin(), rows.end(), [&](const Row& row) { return row.*column == value; });
  return found == rows.end() ? nullptr : &*found;
}

template <class Row>
auto GlobalValue(std::string_view key) {
  static const auto rows = TableManager::GetTable<Row>();
  const Row* row = First(rows, &Row::key, key);
  return row ? row->value : decltype(row->value){};
}

}  // namespace

void DataVisiter::OnWake() {
  rooms_ = TableManager::GetTable<TableRoom>();
  nodes_ = TableManager::GetTable<TableRoom_Node>();
  items_ = TableManager::GetTable<TableRoom_Item>();
  types_ = TableManager::GetTable<TableRoom_ItemType>();
  rewards_ = TableManager::GetTable<TableRoom_Reward>();
}

const TableRoom* DataVisiter::GetRoomCfg(int roomId) const { return First(rooms_, &TableRoom::id, roomId); }

const TableRoom_Reward* DataVisiter::GetRoomRewardCfg(int roomId) const {
  return First(rewards_, &TableRoom_Reward::ID, roomId);
}

std::vector<const TableRoom_Node*> DataVisiter::GetRoomNodeCfg(int roomId) const {
  std::vector<const TableRoom_Node*> rows;
  for (const TableRoom_Node& node : nodes_) {
    if (node.Nod_Room_ID == roomId) rows.push_back(&node);
  }
  return rows;
}

const TableRoom_Node* DataVisiter::GetNodeConfigById(int nodeId) const {
  return First(nodes_, &TableRoom_Node::id, nodeId);
}

const TableRoom_Node* DataVisiter::GetNodeConfigByItem(int furnitureId) const {
  const TableRoom_Item* item = GetItemConfig(furnitureId);
  return item ? GetNodeConfigById(NodeIdOf(item->itemId)) : nullptr;
}

const TableRoom_ItemType* DataVisiter::GetTableItemType(int typeId) const {
  return First(types_, &TableRoom_ItemType::id, typeId);
}

const TableRoom_Item* DataVisiter::GetItemConfig(int furnitureId) const {
  return First(items_, &TableRoom_Item::id, furnitureId);
}

const TableRoom_Item* DataVisiter::GetItemConfig(std::string_view itemId) const {
  return First(items_, &TableRoom_Item::itemId, itemId);
}

int DataVisiter::NodeIdOf(const std::string& itemId) { return std::atoi(itemId.c_str()); }

int DataVisiter::GetGlobalNumberConfig(std::string_view key) const {
  return GlobalValue<TableGlobal_Config_Number>(key);
}

std::string DataVisiter::GetGlobalStringConfig(std::string_view key) const {
  return GlobalValue<TableGlobal_Config_String>(key);
}

}  // namespace larkmoor
