/*
 * Joins table rows with the player's upgrades into what a facility and its items are at present.
 * Items and services are thin views on rows, and an empty one answers with 0, an empty text or no
 * sprite. Upgrade needs toolCfg to be set and rebuilds the item lists, since an item's row depends
 * on its current level.
 */
#include "game/hotel/facilities/HotelComponentData.h"

#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {
namespace {

const HotelUpgradeModel& Upgrades() { return *ClientMgr::Instance().UpgradeModel; }

std::vector<HotelItemData> ItemsOf(const std::vector<int>& ids) {
  std::vector<HotelItemData> items;
  for (const int id : ids) {
    // Ids of 0 or less are left out and the rest move up: 5, 0, 7 gives two entries with 7 at
    // place 1. An id without rows keeps its place as an empty item.
    if (id > 0) items.push_back(HotelItemData::Of(id));
  }
  return items;
}

}  // namespace

HotelItemData HotelItemData::Of(int itemId) {
  const HotelItemData item{HotelConfigManager::Instance().GetItemConfigByID(itemId),
                           Upgrades().GetConfig(itemId, Upgrades().GetItemLevelByID(itemId))};
  if (item.itemCfg && item.upgradeCfg) return item;
  Log::Error("the hotel's tables lack a row for item " + std::to_string(itemId));
  return {};
}

int HotelItemData::Id() const { return itemCfg ? itemCfg->Id : 0; }

std::string HotelItemData::GetImage(bool isForUI) const {
  if (!upgradeCfg) return {};
  // A combined image goes before both columns; ImageUI is used just for the UI, and only if it is
  // filled.
  if (upgradeCfg->IsCombine) return Upgrades().GetCombineImage(upgradeCfg->ItemId);
  return isForUI && !upgradeCfg->ImageUI.empty() ? upgradeCfg->ImageUI : upgradeCfg->Image;
}

SpritePtr HotelItemData::GetSprite(bool isForUI) const { return ConfigSprite(GetImage(isForUI)); }

HotelServiceData HotelServiceData::Of(int toolId) {
  return {HotelConfigManager::Instance().GetToolsAreaConfigById(toolId)};
}

int HotelServiceData::Id() const { return *this ? toolsAreaConfig->Id : 0; }

SpritePtr HotelServiceData::GetSprite() const { return *this ? ConfigSprite(toolsAreaConfig->ServiceIcon) : nullptr; }

float HotelServiceData::GetTimeCost() const { return *this ? Upgrades().GetTimeCost(Id()) : 0; }

SpecialServiceType HotelServiceData::ServiceType() const {
  return SpecialServiceType(*this ? toolsAreaConfig->SpecialServiceType : 0);
}

int HotelServiceData::RelateAreaId() const { return *this ? toolsAreaConfig->Image : 0; }

void HotelComponentData::Upgrade(const HotelUpgradeModel& upgrades) {
  upgradeCfg = upgrades.GetConfigByID(toolCfg->Id);
  isUnlock = upgrades.IsUnlock(toolCfg->Id);
  // Here Image is the id of another facility. Tool 12 with Image 30 takes the level of 30 once
  // that is unlocked, and its own until then.
  artLevel = upgrades.LevelOf(upgrades.IsUnlock(toolCfg->Image) ? toolCfg->Image : toolCfg->Id);
  output = ItemsOf(toolCfg->Output);
  itemNeed = ItemsOf(toolCfg->ItemNeed);
}

}  // namespace larkmoor
