#pragma once
#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct HotelItemConfig {
  int Id = 0;
  int Type = 0;
  int Duration = 0;  // seconds that one of it works
};

enum class eBoosterType { None = 0, EnergyInfinite = 4 };

// What items there are: none yet.
class HotelItemModel : public Manager<HotelItemModel> {
 public:
  const HotelItemConfig* GetItemConfigByID(int) const { return nullptr; }
  eBoosterType GetItemTypeById(int) const { return eBoosterType::None; }
  SpritePtr GetItemSprite(int) const { return {}; }
};

}  // namespace larkmoor
