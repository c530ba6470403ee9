#pragma once
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Manager.h"

namespace larkmoor {

enum class eBoosterType { None = 0, EnergyInfinite = 4 };

// What items there are. Nobody owns any yet.
class HotelItemModel : public Manager<HotelItemModel> {
 public:
  const HotelItemConfig* GetItemConfigByID(int id) const {
    return HotelConfigManager::Instance().GetData_ItemsConfig(id);
  }
  eBoosterType GetItemTypeById(int id) const {
    const HotelItemConfig* item = GetItemConfigByID(id);
    return item && item->Type == 4 ? eBoosterType::EnergyInfinite : eBoosterType::None;
  }
  SpritePtr GetItemSprite(int id) const {
    const HotelItemConfig* item = GetItemConfigByID(id);
    return item ? ConfigSprite(item->Image) : nullptr;
  }
};

}  // namespace larkmoor
