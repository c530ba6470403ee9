#include "game/config/HotelConfigManager.h"

#include <algorithm>
#include <sstream>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "game/config/ConfigSprite.h"
#include "game/core/TextParse.h"

namespace larkmoor {
namespace {

constexpr int FirstMap = 11;

bool SameWord(std::string_view a, std::string_view b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

}  // namespace

HotelConfigManager& HotelConfigManager::Instance() {
  static HotelConfigManager instance;
  return instance;
}

const HotelGlobalConfig& HotelConfigManager::Global() const {
  static const HotelGlobalConfig none;
  const auto& rows = RavadIvodConfigManager::Instance().GlobalList;
  return rows.empty() ? none : rows[0];
}

const CharacterSoundConfig* HotelConfigManager::GetCharacterSoundConfig(std::string_view avatar) const {
  for (const auto& row : RavadIvodConfigManager::Instance().CharacterSoundList) {
    if (SameWord(row.Character, avatar)) return &row;
  }
  return nullptr;
}

const CountryRFMConfig* HotelConfigManager::GetCountryRFMConfig(std::string_view countryCode) const {
  const auto& rows = RavadIvodConfigManager::Instance().CountryRFMList;
  for (std::string_view code : {countryCode, std::string_view("ALL")}) {
    for (const auto& row : rows) {
      if (SameWord(row.CountryCode, code)) return &row;
    }
  }
  return rows.empty() ? nullptr : &rows[0];
}

std::map<int, std::vector<const DialogueConfig*>> HotelConfigManager::DialogueChapterMap() const {
  std::map<int, std::vector<const DialogueConfig*>> chapters;
  for (const auto& line : RavadIvodConfigManager::Instance().DialogueList) chapters[line.ChapterId].push_back(&line);
  for (auto& [id, lines] : chapters) {
    std::stable_sort(lines.begin(), lines.end(), [](auto* a, auto* b) { return a->DialogueId < b->DialogueId; });
  }
  return chapters;
}

std::vector<std::string> HotelConfigManager::GetMaskWords() const {
  std::istringstream lines(engine::ContentFiles::Shared().Read("tables/CommonConfig/blacklistword.txt").value_or(""));
  std::vector<std::string> words;
  for (std::string line; std::getline(lines, line);) {
    if (const auto word = CommonUtils::Trimmed(line); !word.empty()) words.emplace_back(word);
  }
  return words;
}

const HotelWorldMapConfig* HotelConfigManager::GetNextHotelMapConfig(int curMapId) const {
  const HotelWorldMapConfig* map = GetMapConfig(curMapId);
  return map ? GetMapConfig(map->OpenMap) : nullptr;
}

bool HotelConfigManager::IsTheLastMap(int mapId) const {
  return mapId > 0 && !HotelWorldMapConfigs.empty() &&
         std::none_of(HotelWorldMapConfigs.begin(), HotelWorldMapConfigs.end(), [&](const HotelWorldMapConfig& map) {
           return map.MapId > mapId && map.IsInGame && !map.IsActivityMap;
         });
}

const HotelLevelConfig* HotelConfigManager::GetHotelLevelConfigById(int levelId) {
  const MapCfgSet* set = SetOf(levelId / 1000);
  if (!set) return nullptr;
  for (const HotelLevelConfig& level : set->AllHotelLevelConfigs) {
    if (level.LevelId == levelId) return &level;
  }
  return nullptr;
}

int HotelConfigManager::GetLoopLevelId(int levelId) {
  const MapCfgSet* set = SetOf(levelId / 1000);
  return set ? set->LoopLevelId(levelId % 1000) : 0;
}

bool HotelConfigManager::IsLoopLevel(int levelId) const {
  const HotelWorldMapConfig* map = levelId < 1 ? nullptr : GetMapConfig(levelId / 1000);
  return !map || levelId % 1000 > map->LevelCount;
}

bool HotelConfigManager::IsLoopLevelNotLastMap(int levelId) const {
  const HotelWorldMapConfig* map = levelId < 1 ? nullptr : GetMapConfig(levelId / 1000);
  return !map || (!IsTheLastMap(map->MapId) && levelId % 1000 > map->LevelCount);
}

std::vector<SpecialGuestConfig> HotelConfigManager::GetSpecialGuestConfigs(int levelId) {
  std::vector<SpecialGuestConfig> guests;
  if (const MapCfgSet* set = SetOf(levelId / 1000)) {
    for (auto* guest : set->SpecialGuestConfigs.FindAll(&SpecialGuestConfig::LevelId, set->BaseLevelId(levelId))) {
      guests.push_back(*guest);
      guests.back().LevelId = levelId;
    }
  }
  return guests;
}

const MapCfgSet* HotelConfigManager::SetOf(int mapId) {
  auto& set = sets_[mapId];
  if (!set) {
    const HotelWorldMapConfig* map = GetMapConfig(mapId);
    if (!map) return nullptr;
    set = std::make_unique<MapCfgSet>(*map);
  }
  return set.get();
}

const MapCfgSet* HotelConfigManager::GetMapConfigSet(int mapId) {
  const MapCfgSet* set = SetOf(mapId);
  if (set) {
    current_ = set;
  } else {
    engine::Log::Error("there is no map " + std::to_string(mapId));
  }
  return set;
}

void HotelConfigManager::ClearMapConfigs() {
  for (auto& [id, set] : std::exchange(sets_, {})) {
    if (set) retired_.emplace_back(std::move(set))->Retire();
  }
  current_ = nullptr;
}

const MapCfgSet& HotelConfigManager::CurMapCfg() {
  if (!current_ && !GetMapConfigSet(FirstMap)) {
    static const HotelWorldMapConfig none;
    static MapCfgSet empty(none);
    empty.Retire();
    current_ = &empty;
  }
  return *current_;
}

const HotelUpgradeConfig* HotelConfigManager::GetUpgradeConfigByIDAndLevel(int id, int level) {
  for (const HotelUpgradeConfig& row : CurMapCfg().HotelUpgradeConfigs) {
    if (row.ItemId == id && row.Level == level) return &row;
  }
  return nullptr;
}

SpritePtr HotelConfigManager::GetToolsAreaIconById(int id) {
  const ToolsAreaConfig* facility = GetToolsAreaConfigById(id);
  return facility ? ConfigSprite(facility->ServiceIcon) : nullptr;
}

const DynamicDifficultyConfig* HotelConfigManager::GetDynamicDifficultyConfigByLevel(int levelId) {
  const int losses = LossesOf(levelId);
  for (const DynamicDifficultyConfig& row : CurMapCfg().DynamicDifficultyConfigs) {
    const auto& range = row.FailRange;
    if (range.size() > 1 && range[0] <= losses && losses <= range[1]) return &row;
  }
  return nullptr;
}

std::vector<const HotelLevelConfig*> HotelConfigManager::GetChapterLevelCfgs(int chapter) {
  std::vector<const HotelLevelConfig*> levels;
  for (const HotelLevelConfig& level : CurMapCfg().AllHotelLevelConfigs) {
    if (level.Chapter == chapter) levels.push_back(&level);
  }
  return levels;
}

}  // namespace larkmoor
