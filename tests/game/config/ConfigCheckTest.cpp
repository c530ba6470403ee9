/*
 * Runs CheckConfigs over the game's own tables, which must have no faults, and then over tables
 * with rows broken on purpose, whose faults must be named. The managers that hold the tables are
 * shared, so the tests that break rows load them again at the end; otherwise the broken rows would
 * still be there for whatever runs next. Faults are plain strings, and the tests compare their
 * text.
 */
#include "game/config/ConfigCheck.h"

#include <doctest/doctest.h>

#include <chrono>

#include "engine/assets/Asset.h"
#include "engine/assets/GameContent.h"
#include "game/config/Configs.h"
#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TaskConfigManager.h"
#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

TEST_CASE("the game's own tables are whole, and read quickly") {
  engine::OpenGameContent();
  const auto start = std::chrono::steady_clock::now();
  InitConfigs();
  const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
  MESSAGE("tables_load ", taken.count(), " ms");
  // FAIL_CHECK doesn't stop the test, so one run lists all the faults.
  for (const std::string& fault : CheckConfigs()) FAIL_CHECK(fault);
}

TEST_CASE("faults are named with their place") {
  engine::OpenGameContent();
  GameConfigManager& merge = GameConfigManager::Instance();
  // A copy, so the table stays as it is until Replace puts the changed rows in.
  MergeItem item = *merge.MergeItemList.Find(30104);
  item.Image = "no_such_thing";
  item.Name_key = "no_such_text";
  item.Next_level = 30999;
  // Leaves Power one entry shorter than Output, hence the 3 and 2 in the expected fault.
  item.Power.pop_back();
  std::vector<MergeItem> rows(merge.MergeItemList.begin(), merge.MergeItemList.end());
  // Index 3 is reported as row 4, since rows are counted from one. It has to be the place where
  // 30104 already is, or another item would be overwritten.
  rows[3] = item;
  merge.MergeItemList.Replace(std::move(rows));
  // This row has two faults: no room has the ID 9, and one reward comes with no amount at all.
  const SampleContent content{{"tables/home/room_reward.json", R"([{"ID": 9, "RewardID": [101]}])"}};
  engine::Assets::Unload();
  const std::string place = "tables/MergeConfigs/merge.json, mergeitem, row 4 (Id 30104): ";
  const auto faults = CheckConfigs();
  for (const char* fault : {"there is no sprite 'icons/no_such_thing'", "there is no text 'no_such_text'",
                            "Next_level is not the next one of its line", "Output and Power have 3 and 2 entries"}) {
    // The whole line has to match, and exactly once, so a fault that is reported twice fails as
    // well.
    CHECK_MESSAGE(std::count(faults.begin(), faults.end(), place + fault) == 1, fault);
  }
  const std::string room = "tables/home/room_reward.json, row 1 (ID 9): ";
  for (const char* fault : {"tables/home/room.json has no row 9", "rewards and amounts have 1 and 0 entries"}) {
    CHECK_MESSAGE(std::count(faults.begin(), faults.end(), room + fault) == 1, fault);
  }
  merge.InitConfig();
}

TEST_CASE("rows that would lead nowhere, or be given away, are named") {
  engine::OpenGameContent();
  InitConfigs();
  // Find returns a pointer into the table, and its distance from the first row is the index of the
  // same row in the copy. The id must therefore exist in the table.
  const auto change = [](auto& table, int id, auto how) {
    std::vector rows(table.begin(), table.end());
    how(rows[size_t(table.Find(id) - &*table.begin())]);
    table.Replace(std::move(rows));
  };
  auto& orders = TaskConfigManager::Instance();
  auto& game = RavadIvodConfigManager::Instance();
  // The fault appears one order further on: 90004010 is changed, and 90004011 is reported.
  change(orders.TaskList, 90004010, [](Task& first) { first.PreTasksStr = {-1}; });
  change(game.ShopList, 1, [](HotelShopConfig& row) { row.Product_Id.clear(); });
  change(game.DailyShopList, 402, [](DailyShop& deal) { deal.Refresh_gem_times = 0; });
  change(game.DialogueList, 10, [](DialogueConfig& scene) { scene.TriggerTypeNum = "9000199"; });
  change(game.DialogueList, 13, [](DialogueConfig& scene) { scene.TriggerType = 8000; });
  change(game.DialogueList, 14, [](DialogueConfig& scene) { scene.RightAnima = "wave"; });
  const auto faults = CheckConfigs();
  for (const char* fault : {"(Task_id 90004011): no order leads to it", "(Id 1): it needs a DiamondPrice, or a Price",
                            "(ShopItemId 402): it is always sold out", "(ChapterId 10): it is never told",
                            "(ChapterId 13): it is never told", "(ChapterId 14): barnaby has no movement 'wave'"}) {
    // Only the key and the message are searched for, so rows may be added to or moved within the
    // tables without breaking this test.
    CHECK_MESSAGE(std::ranges::any_of(faults, [&](auto& one) { return one.find(fault) != one.npos; }), fault);
  }
  orders.InitConfig();
  game.InitConfig();
}
