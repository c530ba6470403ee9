#pragma once
#include <string>
#include <vector>

#include "game/config/ItemData.h"
#include "game/events/rivals/RivalTables.h"

// The rows of tables/Events/MarchCooking2022/eventmarchcooking2022.json, or of the schedule.
namespace larkmoor::MarchCooking2022 {

struct Base {
  RECORD(Base)
  FIELD(Id, int) = 0;
  FIELD(AliveTime, int) = 0;                   // hours that each player has, from the first look on
  FIELD(FoodBagOutput, int) = 1;               // merges that fill a bag
  FIELD(FoodOutPut, int) = 0;                  // different ingredients in it
  FIELD(UpgradeGoals, std::vector<int>);       // points that open each group of recipes
  FIELD(LevelIcon, std::vector<std::string>);  // of each group
  FIELD(Atlas, std::string);                   // that all pictures lie in; without it each name tells where

  std::string Picture(const std::string& icon) const { return Atlas.empty() ? icon : Atlas + "/" + icon; }
};

// A recipe.
struct CookBook {
  RECORD(CookBook)
  FIELD(Id, int) = 0;
  FIELD(Group, int) = 0;        // from 1
  FIELD(UnlockLevel, int) = 0;  // the group with which it opens, if that isn't its own
  FIELD(Name, std::string);
  FIELD(Icon, std::string);
  FIELD(LockTip, std::string);  // what it says until it opens, with the points that are missing; ours if there is none
  FIELD(Points, int) = 0;
  FIELD(FoodMaterialIds, std::vector<int>);
  FIELD(FoodMaterialCount, std::vector<int>);

  int OpensWith() const { return UnlockLevel > 0 ? UnlockLevel : Group; }
  std::vector<ItemData> Ingredients() const { return ItemData::Zip(FoodMaterialIds, FoodMaterialCount); }
};

// An ingredient.
struct FoodMaterial {
  RECORD(FoodMaterial)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(Icon, std::string);
  FIELD(Rate, int) = 0;  // how often bags hold it
};

}  // namespace larkmoor::MarchCooking2022

namespace larkmoor {

class MarchCooking2022ConfigManager : public ConfigManager<MarchCooking2022ConfigManager> {
 public:
  MarchCooking2022ConfigManager() : ConfigManager("Configs/Events/MarchCooking2022/eventmarchcooking2022") {
    GuardBy("Cooking");
  }
  ConfigTable<MarchCooking2022::Base> BaseList{*this, "base"};
  ConfigTable<MarchCooking2022::CookBook> CookBookList{*this, "cookbook"};
  ConfigTable<MarchCooking2022::FoodMaterial> FoodMaterialList{*this, "foodmaterial"};
  Rivals::Tables Rank{*this, "rankreward"};
};

}  // namespace larkmoor
