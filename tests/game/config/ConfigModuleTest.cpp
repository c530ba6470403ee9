/*
 * Loads two small tables through ConfigModule, from a file and from given texts, and checks what
 * remains when the input is bad. A wrong value within a row costs a line in the log and nothing
 * more, while a text that is torn or lacks a table is refused as a whole. A refused text leads
 * back to the file, and a refused file leaves the rows as they were.
 */
#include "game/config/ConfigModule.h"

#include <doctest/doctest.h>

#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

namespace {

struct Fruit {
  RECORD(Fruit)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string) = "nameless";
  FIELD(Seeds, std::vector<int>);
};

// Each table is tied to the module and to the name of its array in the JSON.
struct Basket : ConfigModule {
  explicit Basket(std::string path) : ConfigModule(std::move(path)) {}
  ConfigTable<Fruit> FruitList{*this, "fruit"};
  ConfigTable<Fruit> BerryList{*this, "berry"};
};

}  // namespace

TEST_CASE("a module takes a given text only whole, else its file, and keeps what it has if that is no good") {
  SampleContent content{
      {"tables/Test/fruit.json",
       R"({"fruit": [{"Id": 1, "NAME": "apple", "Colour": 3}, {"Id": 1, "Seeds": [1, "x", 3]}, {}],
                                     "berry": [{"Id": 7}], "more": []})"},
      {"tables/Test/torn.json", R"({"fruit": [{"Id": 1}, {"Id")"},
      {"tables/Test/list.json", "[]"},
  };
  Basket basket("Configs/Test/fruit");
  basket.InitConfig();
  CHECK(content.Logged().find("tables/Test/fruit.json: fruit[1].Seeds[1]") == 0);
  REQUIRE(basket.FruitList.size() == 3);
  const Fruit* apple = basket.FruitList.Find(1);
  CHECK(apple->Name == "apple");
  // The "x" is reported but keeps its place, so the entries after it don't move.
  CHECK(basket.FruitList[1].Seeds.size() == 3);
  // The row {} has neither field, so it gets the defaults, Id 0 and "nameless".
  CHECK(basket.FruitList.Find(0)->Name == "nameless");
  CHECK_FALSE(basket.FruitList.Find(2));
  CHECK(basket.FruitList.FindAll(&Fruit::Id, 1).size() == 2);

  struct {
    const char* text;
    bool taken;
  } cases[] = {
      {R"({"fruit": [{"Id": 5}], "berry": []})", true},
      {R"({"fruit": [{"Id": 5}]})", false},
      {R"({"fruit": [{"Id": 5}], "berry": {}})", false},
      {"null", false},
      {"{", false},
  };
  for (const auto& c : cases) {
    CAPTURE(c.text);
    basket.InitConfig(c.text);
    CHECK(basket.ConfigFromRemote == c.taken);
    CHECK(bool(basket.FruitList.Find(5)) == c.taken);
    // The file has one berry and the accepted text none, so the count tells which of the two was
    // loaded.
    CHECK(basket.BerryList.size() == (c.taken ? 0 : 1));
  }
  // The tables have been loaded anew several times since this pointer was taken; rows handed out
  // earlier must stay readable.
  CHECK(apple->Name == "apple");
  content.Logged();

  for (const char* name : {"torn", "list", "missing"}) {
    CAPTURE(name);
    Basket other("Configs/Test/" + std::string(name));
    // Row 9 is in none of the files, so finding it afterwards means that the failed load touched
    // nothing.
    other.FruitList.Replace({{.Id = 9}});
    other.InitConfig();
    CHECK(other.FruitList.Find(9));
    CHECK(content.Logged().find("tables/Test/" + std::string(name) + ".json") != std::string::npos);
  }
}
