#include <doctest/doctest.h>

#include <map>
#include <numeric>

#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/merge/board/MergeEvent.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;
using namespace larkmoor::MarchCooking2022;

namespace {

struct Cook : EventPlayer {
  Model& cooking = Model::Instance();
  Cook() { Announce({RunOf("OPS_EVENT_TYPE_MARCHCOOKING2022", -1, 3 * Day, 6 * Day)}); }

  void Merge(int times) {
    while (times-- > 0) MergeEvent::Raise(MergeEvent::MERGED, 30101);
    cooking.BringMerges();
  }
  static const CookBook& Recipe(int id) { return *MarchCooking2022ConfigManager::Instance().CookBookList.Find(id); }
  int Stock() const {
    int all = 0;
    for (const FoodMaterial& food : MarchCooking2022ConfigManager::Instance().FoodMaterialList)
      all += cooking.GetFoodCount(food.Id);
    return all;
  }
  // Cooks the best dish there is, until there is none.
  void CookAll() {
    for (bool cooked = true; cooked;) {
      cooked = false;
      for (int id = 12; id > 0 && !cooked; --id) cooked = cooking.Cook(Recipe(id));
    }
  }
};

}  // namespace

TEST_CASE_FIXTURE(Cook, "merges fill bags, whose first holds the first recipe") {
  Merge(50);
  CHECK(cooking.WaitingBags() == 3);
  const Model::Filling filling = cooking.FillBags();
  CHECK(filling.before == 0);
  CHECK(filling.after == 5);
  CHECK(filling.bags == 3);
  const auto food = cooking.OpenBags();
  CHECK(std::accumulate(food.begin(), food.end(), 0, [](int sum, const ItemData& item) { return sum + item.count; }) ==
        9);
  CHECK(Stock() == 9);
  CHECK(cooking.OpenBags().empty());
  CHECK(cooking.CanCook(Recipe(1)));
  CHECK_FALSE(cooking.CanCook(Recipe(12)));

  Merge(10);
  CHECK(cooking.WaitingBags() == 1);
}

TEST_CASE_FIXTURE(Cook, "a dish takes its ingredients once, and its points open recipes and chests") {
  cooking.GiveFirstBag();
  cooking.GiveFirstBag();
  cooking.OpenBags();
  CHECK(Stock() == 3);
  CHECK(cooking.Cook(Recipe(1)));
  CHECK_FALSE(cooking.Cook(Recipe(1)));
  CHECK(Stock() == 0);
  CHECK(cooking.Points() == 10);
  CHECK_FALSE(cooking.OpenChest({}));

  cooking.AddPoints(500);
  CHECK(cooking.NewestGroup() == 3);
  CHECK(cooking.GetUpgradeNextLevelGoal() == 0);
  CHECK(cooking.OpenChest({}));
  CHECK(cooking.OpenChest({}));
  CHECK(cooking.OpenChest({}));
  CHECK_FALSE(cooking.OpenChest({}));
}

TEST_CASE("what is left over from one group of recipes is of use for the next") {
  std::map<int, std::set<int>> used;
  for (const CookBook& dish : MarchCooking2022ConfigManager::Instance().CookBookList)
    used[dish.Group].insert(dish.FoodMaterialIds.begin(), dish.FoodMaterialIds.end());
  for (int group = 2; group <= int(used.size()); ++group) CHECK(std::ranges::includes(used[group], used[group - 1]));
}

TEST_CASE_FIXTURE(Cook, "who merges a lot ends near the top") {
  int merges = 0, lowest = 0;
  SUBCASE("900") { merges = 900, lowest = 7; }
  SUBCASE("1800") { merges = 1800, lowest = 2; }
  for (; merges > 0; merges -= 60) {
    Merge(60);
    cooking.FillBags();
    cooking.OpenBags();
    CookAll();
    Pass(30 * Minute);
  }
  CHECK(cooking.Board().FinalPlace() <= lowest);
}

TEST_CASE_FIXTURE(Cook, "the prize is for the place that the ranking ends with, and the next run knows it") {
  cooking.AddPoints(900);
  const int foreseen = cooking.Board().FinalPlace();
  At(3 * Day - 2);
  CHECK(cooking.IsActivityOpened());
  At(3 * Day + 1);
  CHECK_FALSE(cooking.IsActivityOpened());
  CHECK(cooking.IsActivityInReward());
  CHECK(cooking.Board().Place() == foreseen);
  REQUIRE(RewardSendCenter::Instance().PickDue());
  CHECK(std::string(RewardSendCenter::Instance().GetRewardSendCenterData()->contentParams[0]) ==
        std::to_string(foreseen));
  RewardSendCenter::Instance().GetReward();
  At(2 * Day);  // the clock goes back
  cooking.AddPoints(10);
  At(3 * Day + 1);
  CHECK_FALSE(RewardSendCenter::Instance().PickDue());
}

TEST_CASE_FIXTURE(Cook, "chests that are still closed when the ranking goes follow afterwards, but only those") {
  constexpr int Shoes = 601;
  const UserData& wallet = UserData::Instance();
  cooking.AddPoints(500);
  CHECK(cooking.OpenChest({}));
  CHECK(cooking.OpenChest({}));
  CHECK(wallet.GetRes(ResourceId::Coin) == 80);
  CHECK(wallet.GetRes(Shoes) == 0);
  At(6 * Day + Minute);
  CHECK_FALSE(cooking.OpenChest({}));
  while (RewardSendCenter::Instance().PickDue()) RewardSendCenter::Instance().GetReward();
  CHECK(wallet.GetRes(ResourceId::Coin) == 80);
  CHECK(wallet.GetRes(Shoes) == 1);
}

TEST_CASE_FIXTURE(Cook, "a run may bring several groups of prizes, of which one counts, and names for its cooks") {
  ResActivity run = RunOf("OPS_EVENT_TYPE_MARCHCOOKING2022", -1, 3 * Day, 6 * Day);
  run.Config = MarchCooking2022ConfigManager::Instance().Text();
  const std::string prizes = R"("rankreward": [)";
  run.Config.insert(run.Config.find(prizes) + prizes.size(), R"({"Id": 99, "Group": 1, "RewardRange": [1, 20]},)");
  run.Config.insert(1, R"("rankbase": [{"Id": 1}], "airandomname": [{"Id": 1, "RandomName": "Lot"}],)");
  schedule.Init();
  Announce({run});
  CHECK(std::ranges::count(cooking.Board().Rows(), "Lot", &Leaderboard::Row::name) == 1);
  CHECK(MarchCooking2022ConfigManager::Instance().Rank.PrizeFor(1)->Id != 99);
  MarchCooking2022ConfigManager::Instance().InitConfig();
}

TEST_CASE_FIXTURE(Cook,
                  "a run's tables may name the atlas of all pictures once, and open a recipe later than its group") {
  ResActivity run = RunOf("OPS_EVENT_TYPE_MARCHCOOKING2022", -1, 3 * Day, 6 * Day);
  run.Config = MarchCooking2022ConfigManager::Instance().Text();
  for (size_t at; (at = run.Config.find("\"cooking/")) != std::string::npos;) run.Config.erase(at + 1, 8);
  run.Config.insert(run.Config.find("\"AliveTime\""), "\"Atlas\": \"cooking\", ");
  run.Config.insert(run.Config.find("\"Points\": 12"), "\"UnlockLevel\": 2, ");
  schedule.Init();
  Announce({run});
  CHECK(Picture(Recipe(1).Icon));
  Merge(600);
  cooking.FillBags();
  cooking.OpenBags();
  CHECK(cooking.CanCook(Recipe(1)));
  CHECK_FALSE(cooking.CanCook(Recipe(2)));
  cooking.AddPoints(100);
  CHECK(cooking.CanCook(Recipe(2)));
  MarchCooking2022ConfigManager::Instance().InitConfig();
}
