#include "game/hotel/level/HotelKeepWinModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TimeText.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor::HotelKeepWinModel {

REGISTER(DebugCfg, DebugTab::Hotel, "连胜关卡开关", "keep-win levels", "", [](DebugCall& call) {
  Enabled = !Enabled;
  SetKeepWin(ClientMgr::Instance().CurLevelId);
  call.Show(Enabled ? "on" : "off");
});

void SetKeepWin(int levelId) {
  ClientMgr& hotel = ClientMgr::Instance();
  hotel.InKeepWinActivity = false;
  hotel.CurKeepWinStorage = nullptr;
  if (!IsKeepWinLevel(levelId)) return;

  StorageKeepWin& streak = GetStorageKeepWin(hotel.CurMapId(), GetKeepWinConfigByLevelId(levelId)->GroupId);
  if (streak.endTime == 0) {
    streak.isInActivity = true;
    streak.endTime = DeviceNow() + seconds(HotelConfigManager::Instance().Global().KeepWinTime);
    EventDispatcher::DispatchEvent(Events::HOTEL_KEEP_WIN_START);
  }
  hotel.CurKeepWinStorage = &streak;
  hotel.InKeepWinActivity = streak.isInActivity;
  IsRunning();
}

void EndKeepWin() {
  ClientMgr& hotel = ClientMgr::Instance();
  if (!hotel.InKeepWinActivity || !hotel.CurKeepWinStorage) return;
  hotel.InKeepWinActivity = false;
  hotel.CurKeepWinStorage->isInActivity = false;
  EventDispatcher::DispatchEvent(Events::HOTEL_KEEP_WIN_END);
}

bool IsRunning() {
  if (SecondsLeft() == 0) EndKeepWin();
  return ClientMgr::Instance().InKeepWinActivity;
}

int64_t SecondsLeft() {
  const ClientMgr& hotel = ClientMgr::Instance();
  if (!hotel.InKeepWinActivity || !hotel.CurKeepWinStorage) return 0;
  return SecondsUntil(hotel.CurKeepWinStorage->endTime.When(), DeviceNow());
}

int GoldOrderCount(int levelId) {
  return IsRunning() && IsKeepWinLevel(levelId) ? GetKeepWinConfigByLevelId(levelId)->GoldOrderCount : 0;
}

bool IsKeepWinLevel(int levelId) { return Enabled && GetKeepWinConfigByLevelId(levelId); }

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

REGISTER(
    LevelEvent, .order = 15,
    .onStart = [](LevelState& level) { level.GoldOrderCount += GoldOrderCount(level.HotelLevelConfig->LevelId); },
    .onEnd =
        [](const LevelState&, bool won) {
          if (!won) EndKeepWin();
        });

}  // namespace larkmoor::HotelKeepWinModel
