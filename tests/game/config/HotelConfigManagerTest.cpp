/*
 * Checks how levels and maps are looked up, and how a map goes on when its own levels run out.
 * MapCfgSet builds the list of one map and repeats its last levels with raised values;
 * HotelConfigManager finds levels by id across the maps and answers with nothing for unknown ids.
 * The first test brings its own table, while those that ask the manager open the game's content
 * first. The rest covers help after lost levels and the merging of an order's items.
 */
#include "game/config/HotelConfigManager.h"

#include <doctest/doctest.h>

#include "engine/assets/GameContent.h"
#include "game/config/RoomTables.h"
#include "game/config/TaskItemConfig.h"
#include "game/hotel/level/GameHelper.h"
#include "game/sdk/storage/StorageManager.h"
#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

TEST_CASE("after the last level of a map the last ones come round again, a little harder") {
  SampleContent content{{"tables/Map99Config/mapconfigs.json", R"({
    "level": [{"LevelId": 99003, "Chapter": 2, "GuestCount": 2, "GuestTimeline": [1, 7], "RoomOrderCount": [1, 0], "GoldOrderCount": 4, "RoomStayTime": [5, 6], "Reward": "101,9"},
              {"LevelId": 99004, "Chapter": 2, "ObjectiveType": 3, "ObjectiveValue": 10, "TimeOut": 60},
              {"LevelId": 99005, "Chapter": 3, "ObjectiveType": 7, "ObjectiveValue": 10}],
    "looplevel": [{"Id": 1, "GuestCount": 1, "ObjectiveValue3": 2, "Timeout": 10, "RoomStayTime": [1], "Chapter": [3, 1], "Reward1": "101,1", "Reward2": "101,2"},
                  {"Id": 2, "ObjectiveValue3": 4}]})"}};
  // A level's id is the map's id times 1000 plus its number. Levels 3 to 5 come round again up to
  // level 20, so 6 is level 3 in round 1, and 9 is level 3 in round 2. Level 20 falls in the fifth
  // round but stays at row 2, the last of looplevel.
  HotelWorldMapConfig map{.MapId = 99, .LevelCount = 5, .LoopLevelCount = 3, .LevelLimit = 20};
  const MapCfgSet set(map);

  // Chapters count on from the map's last one, 3: levels 6 to 8 are in chapter 4, level 9 is in 5,
  // and level 20 in 8. A repeated level doesn't pay its own reward again; in round 1 the first
  // level pays Reward2 and the third Reward1.
  struct {
    int number, base, round, chapter;
    const char* reward;
  } cases[] = {
      {3, 99003, 0, 2, "101,9"}, {5, 99005, 0, 3, ""}, {6, 99003, 1, 4, "101,2"}, {7, 99004, 1, 4, ""},
      {8, 99005, 1, 4, "101,1"}, {9, 99003, 2, 5, ""}, {20, 99005, 2, 8, ""},
  };
  REQUIRE(set.AllHotelLevelConfigs.size() == 18);  // the first two have no rows
  for (const auto& c : cases) {
    CAPTURE(c.number);
    const HotelLevelConfig& level = set.AllHotelLevelConfigs[size_t(c.number - 3)];
    CHECK(level.LevelId == 99000 + c.number);
    CHECK(level.LevelNumber == c.number);
    CHECK(set.BaseLevelId(level.LevelId) == c.base);
    CHECK(set.LoopLevelId(c.number) == c.round);
    CHECK(level.Chapter == c.chapter);
    CHECK(level.Reward == c.reward);
  }
  // Level 6 is level 3 plus row 1: 2 guests and 1 more make 3, and the lists kept for each guest
  // grow with them. Stay times of 5 and 6 become 6 and 6, since the row has no second value to
  // add. Level 7 adds ObjectiveValue3 because its objective is of type 3: 10 + 2 = 12, and 60 + 10
  // = 70 for the time.
  const HotelLevelConfig &sixth = set.AllHotelLevelConfigs[3], &seventh = set.AllHotelLevelConfigs[4];
  CHECK(sixth.GuestCount == 3);
  CHECK(sixth.GuestTimeline == std::vector<float>{1, 7, 2});
  CHECK(sixth.RoomOrderCount == std::vector<int>{1, 0, 0});
  CHECK(sixth.RoomStayTime == std::vector<float>{6, 6});
  CHECK(sixth.GoldOrderCount == 0);
  CHECK(seventh.ObjectiveValue == 12);
  CHECK(seventh.TimeOut == 70);

  map.LoopLevelCount = 0;
  // With no levels to repeat, the limit of 20 has no effect and just the three rows remain.
  CHECK(MapCfgSet(map).AllHotelLevelConfigs.size() == 3);
  CHECK(content.Logged().find("map 99: LoopLevelCount") == 0);
}

TEST_CASE("levels and maps are found by their ids; those that don't exist are none") {
  engine::OpenGameContent();
  HotelConfigManager& configs = HotelConfigManager::Instance();
  CHECK(configs.GetHotelLevelConfigById(11061)->LevelNumber == 61);
  CHECK(configs.GetLoopLevelId(11003) == 0);
  // Zero, a negative id, number 0 of a map, a number beyond its end, and a map that doesn't exist.
  for (int id : {0, -5, 11000, 11999, 99001}) {
    CAPTURE(id);
    CHECK_FALSE(configs.GetHotelLevelConfigById(id));
  }
  CHECK_FALSE(configs.IsLoopLevel(11003));
  // Ids that belong to no level count as loop levels too, so a true answer doesn't mean that the
  // level exists.
  for (int id : {0, 11001 + configs.GetMapConfig(11)->LevelCount, 99001}) CHECK(configs.IsLoopLevel(id));
  CHECK(configs.IsTheLastMap(21));
  CHECK_FALSE(configs.IsTheLastMap(0));
  CHECK(configs.GetNextHotelMapConfig(11)->MapId == 12);
  CHECK_FALSE(configs.GetNextHotelMapConfig(21));
  CHECK(configs.CurMapCfg().HotelLevelConfigs.size() > 2);
  const auto& rooms = configs.GetMapConfig(11)->HomeRoomList();
  REQUIRE(rooms.size() > 1);
  CHECK(rooms[1].id == 2);
  CHECK(HotelWorldMapConfig{.MapId = 99}.HomeRoomList().empty());
  // Codes match whatever their case, and a country without a row gets the one for ALL.
  CHECK(configs.GetCountryRFMConfig("us")->CountryCode == "US");
  CHECK(configs.GetCountryRFMConfig("FR")->CountryCode == "ALL");
}

TEST_CASE("a level becomes easier for those who have lost it, and only that level") {
  engine::OpenGameContent();
  World world;
  StorageManager::Instance().Init();
  // Failure counts are stored, so any left from before would add to the three below.
  StorageManager::Instance().Clear();
  HotelConfigManager& configs = HotelConfigManager::Instance();
  GameHelper::Instance().AddLevelFailureCount(11003, 3);
  REQUIRE(configs.GetDynamicDifficultyConfigByLevel(11003));
  CHECK(configs.GetDynamicDifficultyConfigByLevel(11003)->Id == 2);
  CHECK_FALSE(configs.GetDynamicDifficultyConfigByLevel(11002));
}

TEST_CASE("an order names each item once, in the table's order, and survives a count that is missing") {
  // Item 30 is asked for twice, and its later amount, 5, replaces the 1 and isn't added to it.
  // Reward 101 has no amount and is dropped.
  const TaskItemConfig order(Task{.Task_id = 7,
                                  .DemandsStr = {30, 10, 30},
                                  .Deamands_amount = {1, 2, 5},
                                  .Reward = {102, 101},
                                  .Reward_amount = {9}});
  CHECK(order.taskId == 7);
  CHECK(order.Demands == ItemCounts{{30, 5}, {10, 2}});
  CHECK(order.Rewards == ItemCounts{{102, 9}});
}
