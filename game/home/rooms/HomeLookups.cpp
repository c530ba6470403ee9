#include "game/home/rooms/HomeLookups.h"

#include <algorithm>

#include "game/home/rooms/DataVisiter.h"
#include "game/sdk/core/TableManager.h"

namespace larkmoor::HomeLookups {
namespace {

template <class Row>
const std::vector<Row>& Rows() {
  static const auto rows = TableManager::GetTable<Row>();
  return rows;
}

template <class Row>
const Row* WithId(int id) {
  const auto found = std::ranges::find(Rows<Row>(), id, &Row::id);
  return found == Rows<Row>().end() ? nullptr : &*found;
}

}  // namespace

int GetRoomNextID(int roomId) {
  const TableRoom* room = DataVisiter::Instance().GetRoomCfg(roomId);
  return room ? room->NextRoom_id : 0;
}

int GetRoomPrevID(int roomId) {
  const std::vector<TableRoom>& rooms = DataVisiter::Instance().GetRooms();
  const auto before = std::ranges::find(rooms, roomId, &TableRoom::NextRoom_id);
  return before == rooms.end() ? 0 : before->id;
}

const TableRoom_Level* GetTableRoomLevel(int roomId, int level) {
  for (const TableRoom_Level* row : GetTableRoomLevels(roomId)) {
    if (row->Level == level) return row;
  }
  return nullptr;
}

std::vector<const TableRoom_Level*> GetTableRoomLevels(int roomId) {
  std::vector<const TableRoom_Level*> levels;
  for (const TableRoom_Level& row : Rows<TableRoom_Level>()) {
    if (row.Room_id == roomId) levels.push_back(&row);
  }
  return levels;
}

std::string GetSoundName(int soundId) {
  const auto* sound = WithId<TableSound>(soundId);
  return sound ? sound->sound_name : "";
}

const TableStory* GetTableStory(int id) { return WithId<TableStory>(id); }
const TableStory_Role* GetTableRole(int id) { return WithId<TableStory_Role>(id); }
const std::vector<TableGlobal_Item>& GetItemConfigs() { return Rows<TableGlobal_Item>(); }
const std::vector<TableCooking_Room>& GetCookingRoomConfigs() { return Rows<TableCooking_Room>(); }

const TableWheel_Expend* GetSpinCostConfig(int count) {
  const auto& costs = Rows<TableWheel_Expend>();
  return costs.empty() ? nullptr : &costs[size_t(std::clamp(count, 0, int(costs.size()) - 1))];
}

}  // namespace larkmoor::HomeLookups
