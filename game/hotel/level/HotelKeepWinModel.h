#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct KeepWinConfig;
struct StorageKeepWin;

// Groups of the current map's levels that are meant to be won in a row. The table and the save know them, but no level
// is played that way.
namespace HotelKeepWinModel {

constexpr bool IsKeepWinLevel(int /*levelId*/) { return false; }
bool IsKeepWinBeginLevel(int levelId);
bool IsKeepWinEndLevel(int levelId);
const KeepWinConfig* GetKeepWinConfigByLevelId(int levelId);
std::vector<const KeepWinConfig*> GetKeepWinConfigListByGroup(int groupId);
StorageKeepWin& GetStorageKeepWin(int mapId, int groupId);  // a new one if there is none

}  // namespace HotelKeepWinModel

}  // namespace larkmoor
