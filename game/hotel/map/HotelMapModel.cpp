/*
 * Keeps the player's progress in the save, with an entry for each map that has been needed:
 * whether it is open, which level comes next and whether it has its ticket. Calls look the entry
 * up afresh, as the save itself may be replaced. Entries are sorted by id from high to low
 * whenever one is added, and GetLatestLevelId depends on that. Limits and views come from the
 * map's row in the config, with defaults if there is no row.
 */
#include "game/hotel/map/HotelMapModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/HotelConst.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"

namespace larkmoor {
namespace {

constexpr int FirstMap = CommonUtils::GetMapIdByLevelId(HotelConst::MinLevelId);
constexpr int EndOfFirstWorld = 13;  // its players have yet to be shown the way to the next world

const HotelWorldMapConfig* Row(int mapId) { return HotelConfigManager::Instance().GetMapConfig(mapId); }
// Map and number share one id: if MapGrade were 100, level 7 of map 3 would be 307. A number of
// MapGrade or more would run into the next map.
int LevelOf(int mapId, int number) { return mapId * HotelConst::MapGrade + number; }
Vec2 Offset(const std::vector<float>& list) { return list.size() < 2 ? Vec2{} : Vec2{list[0], list[1]}; }

}  // namespace

Ref<StorageMap> HotelMapModel::FindStorageByMapID(int mapId) const {
  return HotelSave().maps.Find([&](const StorageMap& map) { return map.mapId == mapId; });
}

Ref<StorageMap> HotelMapModel::GetStorageByMapID(int mapId) {
  if (const auto map = FindStorageByMapID(mapId)) return map;
  // Tested before adding, so an unknown id leaves no entry in the save.
  if (!Row(mapId)) {
    Log::Warning("there is no map " + std::to_string(mapId));
    return {};
  }
  auto& maps = HotelSave().maps;
  StorageMap& map = maps.Add();
  map.mapId = mapId;
  map.levelId = LevelOf(mapId, 1);
  maps.Sort([](const StorageMap& a, const StorageMap& b) { return a.mapId > b.mapId; });
  return &map;
}

std::vector<Ref<StorageMap>> HotelMapModel::GetAllUnlockMap() const {
  std::vector<Ref<StorageMap>> open;
  for (StorageMap& map : HotelSave().maps) {
    if (map.unlock) open.push_back(&map);
  }
  return open;
}

bool HotelMapModel::IsUnlock(int mapId) const {
  const auto map = FindStorageByMapID(mapId);
  return map && map->unlock;
}

void HotelMapModel::UnlockMap(int mapId) {
  if (const auto map = GetStorageByMapID(mapId)) map->unlock = true;
}

int HotelMapModel::GetLatestLevelByMap(int mapId) const {
  // levelId may stand past the last level once a map is won, so it is held at the limit. A map
  // without an entry is at its first level, and one without a row as well gives 0.
  if (const auto map = FindStorageByMapID(mapId)) return std::min<int>(map->levelId, GetMapLimitLevelId(mapId));
  return Row(mapId) ? LevelOf(mapId, 1) : 0;
}

int HotelMapModel::GetLatestLevelId() {
  // With the highest id first, the first open map that isn't an event's is the furthest one.
  for (const StorageMap& map : HotelSave().maps) {
    if (map.unlock && !IsActivityMap(map.mapId)) {
      MaxMapID = map.mapId;
      return GetLatestLevelByMap(map.mapId);
    }
  }
  UnlockMap(FirstMap);
  return GetLatestLevelByMap(FirstMap);
}

void HotelMapModel::StorageLevelId(int mapId, int levelId) {
  if (const auto map = GetStorageByMapID(mapId)) map->levelId = levelId;
}

int HotelMapModel::GetMapLimitLevelId(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  // Without a row the limit is the highest number that still fits the map's own ids.
  return LevelOf(mapId, row ? row->LevelLimit : HotelConst::MapGrade - 1);
}

void HotelMapModel::SavePlayTicket(int mapId) {
  const auto map = FindStorageByMapID(mapId);
  if (!map) return;
  map->isPlayTicket = true;
  const HotelWorldMapConfig* next = HotelConfigManager::Instance().GetNextHotelMapConfig(mapId);
  if (next) UnlockMap(next->MapId);
}

bool HotelMapModel::IsPlayTicket(int mapId) const {
  const auto map = FindStorageByMapID(mapId);
  return map && map->isPlayTicket;
}

void HotelMapModel::FixOldData() {
  std::vector<int> finished;  // tickets add maps to the save
  for (const StorageMap& map : HotelSave().maps) {
    const HotelWorldMapConfig* row = Row(map.mapId);
    // levelId is the next level to play: with a LevelCount of 40, number 41 means finished and 40
    // doesn't.
    if (row && row->OpenMap && !map.isPlayTicket && CommonUtils::GetLevelIndex(map.levelId) > row->LevelCount) {
      finished.push_back(map.mapId);
    }
  }
  for (int mapId : finished) {
    SavePlayTicket(mapId);
    // The next map stays open; only the mark of the ticket is taken back.
    if (mapId == EndOfFirstWorld) FindStorageByMapID(mapId)->isPlayTicket = false;
  }
}

bool HotelMapModel::IsActivityMap(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  return row && row->IsActivityMap;
}

ActivityMapType HotelMapModel::GetActivityMapType(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  return row && row->ActivityMapType == int(ActivityMapType::Sakura) ? ActivityMapType::Sakura : ActivityMapType::None;
}

float HotelMapModel::GetMapInViewScale(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  return row ? row->InViewScale : 1;
}

float HotelMapModel::GetMapOutViewScale(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  return row ? row->OutViewScale : 1;
}

Vec2 HotelMapModel::GetMapInViewOffset(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  return row ? Offset(row->InViewOffset) : Vec2{};
}

Vec2 HotelMapModel::GetMapOutViewOffset(int mapId) const {
  const HotelWorldMapConfig* row = Row(mapId);
  return row ? Offset(row->OutViewOffset) : Vec2{};
}

}  // namespace larkmoor
