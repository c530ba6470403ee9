/*
 * Loads one map's tables and builds its full list of levels, the written ones and the repeats
 * after them. The constructor reads the tables first, because AddLevel copies from them for each
 * number. BaseLevelId tells which written level a repeat copies, and LoopLevelId which row makes
 * it harder.
 */
#include "game/config/MapCfgSet.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/config/WorldTables.h"

namespace larkmoor {
namespace {

constexpr float SecondsBetweenAddedGuests = 2;

std::string Name(const HotelWorldMapConfig& map, const char* before, const char* after) {
  return before + std::to_string(map.MapId) + after;
}

}  // namespace

MapCfgSet::MapCfgSet(const HotelWorldMapConfig& map)
    : ConfigModule(Name(map, "Configs/Map", "Config/mapconfigs"), Name(map, "map", "configs")), map_(map) {
  // The tables are members, built after the base class, so they can't be filled before the body
  // runs. The map's row is kept by reference and must outlive the set.
  if (map.MapId > 0) InitConfig();
  int last = std::min(map.LevelLimit, 999);  // more has no place in a level's id
  // A longer loop than there are levels would reach below level 1: with 10 levels and a loop of
  // 12, level 11 would repeat number -1. Then only the written levels remain.
  if (last > map.LevelCount && (map.LoopLevelCount < 1 || map.LoopLevelCount > map.LevelCount)) {
    engine::Log::Error(Name(map, "map ", ": LoopLevelCount must lie between 1 and LevelCount"));
    last = map.LevelCount;
  }
  for (int number = 1; number <= last; ++number) AddLevel(number);
}

int MapCfgSet::LoopLevelId(int number) const {
  const int beyond = number - map_.LevelCount;
  if (beyond < 1 || map_.LoopLevelCount < 1) return 0;
  // With 30 levels and a loop of 10, levels 31 to 40 give 1 and 41 gives 2. Rounds beyond the last
  // row stay with it, so the rows' ids must count up from 1. An empty table gives 0.
  return std::min((beyond - 1) / map_.LoopLevelCount + 1, int(HotelLoopLevelConfigs.size()));
}

int MapCfgSet::BaseLevelId(int levelId) const {
  const int beyond = levelId % 1000 - map_.LevelCount;
  if (beyond < 1 || map_.LoopLevelCount < 1) return levelId;
  // With the same numbers, level 43 of map 5 is the 13th beyond, so 5000 + 30 - 10 + 12 % 10 + 1 =
  // 5023.
  return map_.MapId * 1000 + map_.LevelCount - map_.LoopLevelCount + (beyond - 1) % map_.LoopLevelCount + 1;
}

void MapCfgSet::AddLevel(int number) {
  const int levelId = map_.MapId * 1000 + number;
  const HotelLevelConfig* written = HotelLevelConfigs.Find(BaseLevelId(levelId));
  // Leaves a gap, so a level's place in AllHotelLevelConfigs need not be its number less 1.
  if (!written) return;
  HotelLevelConfig level = *written;
  const HotelLoopLevelConfig* loop = HotelLoopLevelConfigs.Find(LoopLevelId(number));
  if (loop) {
    const int beyond = number - map_.LevelCount - 1, place = beyond % map_.LoopLevelCount + 1;
    const int more[] = {loop->ObjectiveValue0, loop->ObjectiveValue1, loop->ObjectiveValue2, loop->ObjectiveValue3};
    if (level.ObjectiveType >= 0 && level.ObjectiveType < 4) level.ObjectiveValue += more[level.ObjectiveType];
    for (size_t i = 0; i < std::min(level.RoomStayTime.size(), loop->RoomStayTime.size()); ++i) {
      level.RoomStayTime[i] += loop->RoomStayTime[i];
    }
    // A loop row may take guests away; below 0 the sizes that follow would become huge.
    level.GuestCount = std::max(0, level.GuestCount + loop->GuestCount);
    level.TimeOut += loop->Timeout;
    level.RoomServiceLimit += loop->RoomServiceLimit;
    // Both lists must have an entry for each guest. Added guests order no room and come 2 seconds
    // apart.
    level.RoomOrderCount.resize(size_t(level.GuestCount));
    level.GuestTimeline.resize(size_t(level.GuestCount), SecondsBetweenAddedGuests);

    const HotelLevelConfig* last = HotelLevelConfigs.Find(map_.MapId * 1000 + map_.LevelCount);
    level.Chapter = (last ? last->Chapter : 0) + beyond / map_.LoopLevelCount + 1;  // also when they get no harder
    const std::string rewards[] = {loop->Reward1, loop->Reward2, loop->Reward3};
    // The loop row's Chapter lists places in the round: with [3, 6, 10], the 6th level gets
    // Reward2. A place that isn't listed gets no reward, not even that of the level it repeats.
    const auto reward = size_t(std::find(loop->Chapter.begin(), loop->Chapter.end(), place) - loop->Chapter.begin());
    level.Reward = reward < std::min(std::size(rewards), loop->Chapter.size()) ? rewards[reward] : "";
  }
  if (number > map_.LevelCount) level.GoldOrderCount = 0;
  // The copy still bears the id and number of the written level.
  level.LevelId = levelId;
  level.LevelNumber = number;
  AllHotelLevelConfigs.push_back(std::move(level));
}

}  // namespace larkmoor
