#include "game/hotel/level/HotelKeepWinModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"

namespace larkmoor::HotelKeepWinModel {

bool IsKeepWinBeginLevel(int levelId) {
  const KeepWinConfig* row = GetKeepWinConfigByLevelId(levelId);
  return row && GetKeepWinConfigListByGroup(row->GroupId).front() == row;
}

bool IsKeepWinEndLevel(int levelId) {
  const KeepWinConfig* row = GetKeepWinConfigByLevelId(levelId);
  return row && GetKeepWinConfigListByGroup(row->GroupId).back() == row;
}

const KeepWinConfig* GetKeepWinConfigByLevelId(int levelId) {
  for (const KeepWinConfig& row : HotelConfigManager::Instance().CurMapCfg().KeepWinConfigs) {
    if (row.LevelId == levelId) return &row;
  }
  return nullptr;
}

std::vector<const KeepWinConfig*> GetKeepWinConfigListByGroup(int groupId) {
  std::vector<const KeepWinConfig*> rows;
  for (const KeepWinConfig& row : HotelConfigManager::Instance().CurMapCfg().KeepWinConfigs) {
    if (row.GroupId == groupId) rows.push_back(&row);
  }
  return rows;
}

StorageKeepWin& GetStorageKeepWin(int mapId, int groupId) {
  auto& saved = HotelSave().keepWinData;
  if (auto* found = saved.Find([&](const StorageKeepWin& one) { return one.mapId == mapId && one.groupId == groupId; }))
    return *found;
  StorageKeepWin& added = saved.Add();
  added.mapId = mapId;
  added.groupId = groupId;
  return added;
}

}  // namespace larkmoor::HotelKeepWinModel
