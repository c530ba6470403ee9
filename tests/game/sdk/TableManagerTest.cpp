#include "game/sdk/core/TableManager.h"

#include <doctest/doctest.h>

#include "game/config/GlobalTables.h"
#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

TEST_CASE("a home table is a list of rows, bare or wrapped, and may be missing") {
  SampleContent content{
      {"tables/home/global_config_number.json", R"([{"id": 1, "key": "a", "value": 5, "desc": "?"}])"},
      {"tables/home/story_role.json", R"({"v": [{"id": 1}, {"id": 2, "role_name": "Lily"}]})"},
      {"tables/home/wheel_expend.json", R"({"v": []})"},
      {"tables/home/fragment.json", R"({"v": [{"id": 1})"},
      {"tables/home/sound.json", R"({"rows": [{"id": 1}]})"}};
  const auto numbers = TableManager::GetTable<TableGlobal_Config_Number>();
  REQUIRE(numbers.size() == 1);
  CHECK((numbers[0].key == "a" && numbers[0].value == 5));
  const auto roles = TableManager::GetTable<TableStory_Role>();
  REQUIRE(roles.size() == 2);
  CHECK(roles[1].role_name == "Lily");
  CHECK(TableManager::GetTable<TableWheel_Expend>().empty());
  CHECK(TableManager::GetTable<TableTransport>().empty());
  CHECK(content.Logged() == "");

  CHECK(TableManager::GetTable<TableFragment>().empty());
  CHECK(content.Logged().find("tables/home/fragment.json: ") != std::string::npos);
  CHECK(TableManager::GetTable<TableSound>().empty());
  CHECK(content.Logged().find("tables/home/sound.json: ") != std::string::npos);
}
