#pragma once
#include <string>
#include <vector>

#include "game/config/GlobalTables.h"
#include "game/config/RoomTables.h"

// The lookups in the tables of the home that decorating doesn't need; DataVisiter has those that it does. A table is
// read when it is first asked for, and pointers to rows may be kept. None, 0 or empty means that there is no such row.
namespace larkmoor::HomeLookups {

int GetRoomNextID(int roomId);
int GetRoomPrevID(int roomId);  // the first room that leads to it
const TableRoom_Level* GetTableRoomLevel(int roomId, int level);
std::vector<const TableRoom_Level*> GetTableRoomLevels(int roomId);

std::string GetSoundName(int soundId);
const TableStory* GetTableStory(int id);
const TableStory_Role* GetTableRole(int id);
const std::vector<TableGlobal_Item>& GetItemConfigs();
const std::vector<TableCooking_Room>& GetCookingRoomConfigs();
const TableWheel_Expend* GetSpinCostConfig(int count);  // turns beyond the table cost what its last one does

}  // namespace larkmoor::HomeLookups
