#include "game/config/WorldTables.h"

#include <map>

#include "game/home/RoomTables.h"
#include "game/sdk/core/TableManager.h"

namespace larkmoor {

const std::vector<TableRoom>& HotelWorldMapConfig::HomeRoomList() const {
  static const auto roomsOfMaps = [] {
    std::map<int, std::vector<TableRoom>> maps;
    for (TableRoom& room : TableManager::GetTable<TableRoom>()) maps[room.mapId].push_back(std::move(room));
    return maps;
  }();
  static const std::vector<TableRoom> none;
  const auto found = roomsOfMaps.find(MapId);
  return found == roomsOfMaps.end() ? none : found->second;
}

}  // namespace larkmoor
