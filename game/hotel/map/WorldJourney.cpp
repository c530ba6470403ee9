#include "game/hotel/map/WorldJourney.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HotelEvents.h"
#include "game/flow/HudEntry.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUnlockModel.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor::WorldJourney {
namespace {

constexpr char TicketWindow[] = "VexloUI/MapFinished/MapFinished";

HotelConfigManager& Tables() { return HotelConfigManager::Instance(); }

bool IsTicketWaiting(int mapId) {
  const auto saved = HotelMapModel::Instance().FindStorageByMapID(mapId);
  return saved && saved->unlock && !saved->getMapFinishedReward;
}

bool IsTicketTaken(int mapId) {
  const auto saved = HotelMapModel::Instance().FindStorageByMapID(mapId);
  return saved && saved->getMapFinishedReward;
}

bool IsFinished(const HotelWorldMapConfig& map) {
  const auto& rooms = map.HomeRoomList();
  const auto complete = [](const TableRoom& row) { return RoomManager::Instance().GetRoom(row.id)->IsComplete(); };
  return !rooms.empty() && std::all_of(rooms.begin(), rooms.end(), complete);
}

bool IsLast(const HotelWorldMapConfig& map) { return !map.IsActivityMap && !Tables().GetMapConfig(map.OpenMap); }

// The way back home leads to the newest room again: there are the levels that count for events.
void ReturnToLobby() {
  constexpr int Lobby = 1;
  RoomManager& rooms = RoomManager::Instance();
  rooms.EnterNormalRoomFromHomeState(Lobby, true, true, true, [own = rooms.GetCurrentStorageRoomId()] {
    RoomManager::Instance().SetEnterRoomId(own);
  });
}

// The story has the last word, once, and leaves the player where it began.
bool TellEnd(const HotelWorldMapConfig& map) {
  return DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnJourneyOver, std::to_string(map.MapId),
                                                   ReturnToLobby, {.autoClose = false});
}

// For those who have closed the game on its photo. After any other room the way to the next one tells its scene.
Routine TellLastRoom(const HotelWorldMapConfig& map) {
  const std::string room = std::to_string(map.HomeRoomList().back().id);
  return WorldCheckModel::ShownIf(
      DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnRoomComplete, room, {}, {}));
}

// For the last hotel, which opens no other, and for those who have closed the game on their ticket, before or after
// they took it.
Routine CheckTicket() {
  for (const HotelWorldMapConfig& map : Tables().HotelWorldMapConfigs) {
    if (map.IsActivityMap || !IsFinished(map)) continue;
    if (IsTicketWaiting(map.MapId)) {
      if (IsLast(map)) co_await TellLastRoom(map);
      co_return co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(TicketWindow, {map.MapId}));
    }
    if (IsLast(map) && IsTicketTaken(map.MapId)) co_await WorldCheckModel::ShownIf(TellEnd(map));
  }
}

}  // namespace

std::vector<const HotelWorldMapConfig*> MapsOf(int worldId) {
  std::vector<const HotelWorldMapConfig*> maps;
  for (const HotelWorldMapConfig& map : Tables().HotelWorldMapConfigs) {
    if (map.WorldId == worldId) maps.push_back(&map);
  }
  return maps;
}

const HotelWorldMapConfig* MapBefore(int mapId) {
  for (const HotelWorldMapConfig& map : Tables().HotelWorldMapConfigs) {
    if (map.OpenMap == mapId) return &map;
  }
  return nullptr;
}

Progress PlacesOf(const HotelWorldMapConfig& map) {
  Progress places;
  for (const TableRoom& row : map.HomeRoomList()) {
    const Room& room = *RoomManager::Instance().GetRoom(row.id);
    places.done += room.OwnNodeCount();
    places.all += room.NodeCount();
  }
  return places;
}

void OnMapOpened(int mapId) {
  const HotelWorldMapConfig* finished = MapBefore(mapId);
  if (!finished || !IsTicketWaiting(finished->MapId)) return ShowUnlockedMap(mapId);
  UIManager::Instance().OpenWindow(TicketWindow, {finished->MapId});
}

// A hotel in another world is reached by plane, from the map of this one.
void ShowUnlockedMap(int mapId) {
  const HotelWorldMapConfig* map = Tables().GetMapConfig(mapId);
  if (!map) return;
  const int worldId = ClientMgr::Instance().CurWorldId();
  HotelMapModel& maps = HotelMapModel::Instance();
  maps.MarkShowMapUnlock = map->WorldId >= worldId;
  maps.MarkShowWorldUnlock = map->WorldId > worldId;
  SceneFsm::Instance().ChangeSceneWithEffect(SceneType::Chapter, {}, {}, {worldId, mapId});
}

void GoOnFrom(const HotelWorldMapConfig& finished) {
  if (!IsLast(finished)) return ShowUnlockedMap(finished.OpenMap);
  if (!TellEnd(finished))  // who doesn't hear it is thanked all the same
    CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_map_journey_over", .OKCallback = ReturnToLobby});
}

REGISTER(HomeCheck, "WorldCheckModel.MapFinished", CheckTicket);

// Before the second hotel opens, too: the map shows what it waits for, and holds the first one's takings.
REGISTER(
    HudEntry, .name = "BtnWorldMap", .side = HudSide::Bottom, .order = 25, .icon = "icons/map", .label = "UI_hud_map",
    .homeOnly = true, .shown = HotelUnlockModel::IsWorlMapUnlock, .redPoint = "mapreward",
    .tap = [] { SceneFsm::Instance().ChangeSceneWithEffect(SceneType::Chapter); });

REGISTER(DebugCfg, DebugTab::Hotel, "解锁下一张地图", "finish map", "", [](DebugCall& call) {
  HotelMapModel& maps = HotelMapModel::Instance();
  const HotelWorldMapConfig& map = ClientMgr::Instance().CurMap();
  const auto saved = maps.GetStorageByMapID(map.MapId);
  if (!saved) call.Refuse("the player is on no map");
  saved->getMapFinishedReward = false;
  call.CloseMenu();
  if (!Tables().GetMapConfig(map.OpenMap) || maps.IsUnlock(map.OpenMap)) return;
  maps.UnlockMap(map.OpenMap);
  EventDispatcher::DispatchEvent(Events::OnUnlockMap, map.OpenMap);
});

static int Unlock(DebugCall& call, int mapId) {
  if (!Tables().GetMapConfig(mapId)) call.Refuse("there is no such map");
  HotelMapModel::Instance().UnlockMap(mapId);
  call.CloseMenu();
  return mapId;
}
REGISTER(DebugCfg, DebugTab::Hotel, "解锁指定地图", "reveal map", "map",
         [](DebugCall& call) { EventDispatcher::DispatchEvent(Events::OnDebugUnlockMap, Unlock(call, call.Int(1))); });
REGISTER(DebugCfg, DebugTab::Hotel, "解锁Map", "unlock map", "map",
         [](DebugCall& call) { Unlock(call, call.Int(1, CommonUtils::GetMapIdByLevelId(HotelConst::MinLevelId))); });

}  // namespace larkmoor::WorldJourney
