/*
 * Fills a few sample tables and reads them back through DataVisiter and the HomeLookups functions,
 * which pins down what a missing row gives: 0 for a number, empty text for a string or a sound
 * name, and nothing for a whole row.
 */
#include "game/home/rooms/HomeLookups.h"

#include <doctest/doctest.h>

#include "game/home/rooms/DataVisiter.h"
#include "tests/game/config/SampleContent.h"

using namespace larkmoor;
using namespace larkmoor::HomeLookups;

TEST_CASE("the home's tables answer for rows that they have, and for those that they lack") {
  const SampleContent content{
      {"tables/home/global_config_number.json", R"([{"id": 1, "key": "a", "value": 5}])"},
      {"tables/home/sound.json", R"([{"id": 1, "sound_name": "bell"}])"},
      {"tables/home/wheel_expend.json", R"([{"id": 1, "Expend_Item_num": 3}, {"id": 2, "Expend_Item_num": 8}])"},
      {"tables/home/room_level.json",
       R"([{"Room_id": 1, "Level": 2, "Xp": 10}, {"Room_id": 2, "Level": 2, "Xp": 20}])"}};
  World world;
  const DataVisiter& tables = DataVisiter::Instance();
  CHECK(tables.GetGlobalNumberConfig("a") == 5);
  CHECK(tables.GetGlobalNumberConfig("b") == 0);
  CHECK(tables.GetGlobalStringConfig("a") == "");
  CHECK(GetSoundName(1) == "bell");
  CHECK(GetSoundName(2) == "");
  CHECK_FALSE(GetTableStory(1));
  // A position outside the table is held to its nearer end: -5 reads the first row, 7 the last of
  // the two.
  CHECK(GetSpinCostConfig(-5)->Expend_Item_num == 3);
  CHECK(GetSpinCostConfig(7)->Expend_Item_num == 8);
  // Both rows have level 2, so the room has to match too; room 1 would give 10.
  CHECK(GetTableRoomLevel(2, 2)->Xp == 20);
  CHECK_FALSE(GetTableRoomLevel(2, 3));
}
