#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {
using engine::SpritePtr;

class HotelUpgradeModel;
struct HotelUpgradeConfig;
struct ItemsConfig;
struct ResponseAreaConfig;
struct ToolsAreaConfig;

// Something that is fetched and brought, or nothing.
struct HotelItemData {
  static HotelItemData Of(int itemId);  // as good as the facility is that makes it; nothing if it has no rows

  const ItemsConfig* itemCfg = nullptr;
  const HotelUpgradeConfig* upgradeCfg = nullptr;

  explicit operator bool() const { return itemCfg; }
  int Id() const;  // 0 for nothing
  std::string GetImage(bool isForUI) const;
  SpritePtr GetSprite(bool isForUI) const;
};

// Something that is done for a guest, or nothing.
struct HotelServiceData {
  static HotelServiceData Of(int toolId);

  const ToolsAreaConfig* toolsAreaConfig = nullptr;

  explicit operator bool() const { return toolsAreaConfig; }
  int Id() const;
  SpritePtr GetSprite() const;
  float GetTimeCost() const;
  SpecialServiceType ServiceType() const;
  int RelateAreaId() const;  // where it is to be had
};

// What the tables and the player's upgrades make of a facility.
struct HotelComponentData {
  const ResponseAreaConfig* areaCfg = nullptr;
  const ToolsAreaConfig* toolCfg = nullptr;
  const HotelUpgradeConfig* upgradeCfg = nullptr;
  std::vector<HotelItemData> output, itemNeed;  // each need makes the output at its place
  bool isUnlock = false;
  int artLevel = 0;  // its own, or that of the facility whose look it follows

  void Upgrade(const HotelUpgradeModel& upgrades);  // all but the first two rows, as they are now
};

}  // namespace larkmoor
