#include "game/events/cooking/CookingTables.h"

#include <set>

#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Cooking) {
  using namespace MarchCooking2022;
  const auto& tables = MarchCooking2022ConfigManager::Instance();
  Need(tables.BaseList.size() == 1, "the cook-off needs one base row");
  if (tables.BaseList.size() != 1) return;
  const Base& base = tables.BaseList[0];
  const int groups = int(base.UpgradeGoals.size());
  constexpr int Year = 365 * 24;
  Need(base.AliveTime > 0 && base.FoodBagOutput > 0, "the cook-off needs time, and bags need merges");
  Need(base.AliveTime <= Year, "AliveTime is in hours, and no more than a year");
  Alike("UpgradeGoals and LevelIcon", base.UpgradeGoals, base.LevelIcon);
  for (const std::string& icon : base.LevelIcon) Picture(base.Picture(icon));

  std::vector<std::set<int>> used(size_t(groups) + 1);
  Each(tables.CookBookList, [&](const CookBook& dish) {
    Text(dish.Name);
    Picture(base.Picture(dish.Icon));
    Need(0 < dish.Group && dish.Group <= groups, "its group has no goal");
    Need(dish.OpensWith() <= groups, "it never opens");
    EachId(tables.FoodMaterialList, dish.FoodMaterialIds);
    Alike("FoodMaterialIds and FoodMaterialCount", dish.FoodMaterialIds, dish.FoodMaterialCount);
    if (0 < dish.Group && dish.Group <= groups)
      used[size_t(dish.Group)].insert(dish.FoodMaterialIds.begin(), dish.FoodMaterialIds.end());
  });
  Each(tables.FoodMaterialList, [&](const FoodMaterial& food) {
    Text(food.Name);
    Picture(base.Picture(food.Icon));
    Need(food.Rate > 0, "no bag would hold it");
  });
  for (int group = 1; group <= groups; ++group) {
    Need(int(used[size_t(group)].size()) >= base.FoodOutPut,
         "a bag holds more than group " + std::to_string(group) + " needs");
  }
  for (const std::string& fault : tables.Rank.Faults()) Need(false, fault);
  for (int place = 1; place <= 20; ++place)
    Need(tables.Rank.PrizeFor(place), "there is no prize for place " + std::to_string(place));
}

}  // namespace larkmoor
