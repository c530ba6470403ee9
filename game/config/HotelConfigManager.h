#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/config/MapCfgSet.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/WorldConfigManager.h"
#include "game/core/Registry.h"

namespace larkmoor {

// Answers what the hotel's tables say. A level id is its map's id x 1000 + its number; a map id begins with its world's
// id. What has no row gives none.
class HotelConfigManager {
 public:
  static HotelConfigManager& Instance();

  const HotelGlobalConfig& Global() const;

  const ConfigTable<HotelItemConfig>& HotelItemConfigs = RavadIvodConfigManager::Instance().ItemsList;
  const ConfigTable<HotelShopConfig>& HotelShopConfigs = RavadIvodConfigManager::Instance().ShopList;
  const ConfigTable<HotelBundleConfig>& HotelBundleConfigs = RavadIvodConfigManager::Instance().BundleList;
  const ConfigTable<HotelWorldConfig>& HotelWorldConfigs = WorldConfigManager::Instance().WorldsList;
  const ConfigTable<HotelWorldMapConfig>& HotelWorldMapConfigs = WorldConfigManager::Instance().MapsList;

  const HotelItemConfig* GetData_ItemsConfig(int id) const { return HotelItemConfigs.Find(id); }
  const HotelShopConfig* GetShopConfig(int id) const { return HotelShopConfigs.Find(id); }
  const CharacterSoundConfig* GetCharacterSoundConfig(std::string_view avatar) const;
  const CountryRFMConfig* GetCountryRFMConfig(std::string_view countryCode) const;  // "ALL" for countries without a row
  std::map<int, std::vector<const DialogueConfig*>> DialogueChapterMap() const;     // lines in their order
  std::vector<std::string> GetMaskWords() const;                                    // that no name may hold

  // Maps
  const HotelWorldMapConfig* GetMapConfig(int mapId) const { return HotelWorldMapConfigs.Find(mapId); }
  const HotelWorldMapConfig* GetNextHotelMapConfig(int curMapId) const;
  bool IsTheLastMap(int mapId) const;

  // Levels of any map
  const HotelLevelConfig* GetHotelLevelConfigById(int levelId);
  int GetLoopLevelId(int levelId);  // the row of a level that comes round again; 0 for one that is written out
  bool IsLoopLevel(int levelId) const;
  bool IsLoopLevelNotLastMap(int levelId) const;
  bool IsDisableWinStreakLevel(int levelId) const { return levelId < 1; }
  std::vector<SpecialGuestConfig> GetSpecialGuestConfigs(int levelId);

  const MapCfgSet* SetOf(int mapId);  // any map's; none if there is no such map

  // The map that is being played, the first one to begin with
  const MapCfgSet* GetMapConfigSet(int mapId);  // makes it so
  const MapCfgSet& CurMapCfg();
  void ClearMapConfigs();  // they are read anew when they are needed
  const HotelUpgradeConfig* GetUpgradeConfigByIDAndLevel(int id, int level);
  const ItemsConfig* GetItemConfigByID(int id) { return CurMapCfg().ItemsConfigs.Find(id); }
  const ToolsAreaConfig* GetToolsAreaConfigById(int id) { return CurMapCfg().ToolsAreaConfigs.Find(id); }
  engine::SpritePtr GetToolsAreaIconById(int id);
  const GuestGroupConfig* GetGuestGroupConfigById(int id) { return CurMapCfg().GuestGroupConfigs.Find(id); }
  const DynamicDifficultyConfig* GetDynamicDifficultyConfigByLevel(int levelId);  // by how often it has been lost
  std::vector<const HotelLevelConfig*> GetChapterLevelCfgs(int chapter);

  static inline constinit Hook<int(int levelId)> LossesOf;  // how often the player has lost it

 private:
  HotelConfigManager() = default;

  std::map<int, std::unique_ptr<MapCfgSet>> sets_;
  std::vector<std::unique_ptr<MapCfgSet>> retired_;  // pointers to their rows stay good
  const MapCfgSet* current_ = nullptr;
};

}  // namespace larkmoor
