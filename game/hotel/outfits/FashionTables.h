#pragma once
#include <string>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// Where an outfit is to be had. The wardrobe sells it for what its item costs; all others are rewards.
enum class FashionOrigin { Reward = 0, Wardrobe = 1, Christmas2020 = 10 };

// An outfit. The item that brings it has an id from 700 to 799, and this one's id as its type.
struct HotelFashionConfig {
  RECORD(HotelFashionConfig)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(Icon, std::string);
  FIELD(Spine, std::string);  // a template in Character/, and the figure of that name
  FIELD(CanEquip, int) = 0;   // EmployeeType
  FIELD(Hint, std::string);
  FIELD(Origin, int) = 0;  // FashionOrigin
};

class FashionConfigManager : public ConfigManager<FashionConfigManager> {
 public:
  FashionConfigManager() : ConfigManager("Configs/Module/fashion") {}
  ConfigTable<HotelFashionConfig> FashionConfigList{*this, "fashionconfig"};
};

}  // namespace larkmoor
