/*
 * Checks JSON in both directions: records go through ToJson and FromJson, which follow their
 * declared fields, and free documents go through the Json class. The small record types at the top
 * serve the first four tests. Reading has two grades of failure that the tests keep apart: a text
 * that can't be parsed changes nothing in the record, while a value that doesn't fit its field is
 * reported by path and the rest is still read.
 */
#include "engine/types/Json.h"

#include <doctest/doctest.h>

#include "engine/types/Values.h"

using namespace engine;

namespace {

ENUM(Prize, None, Coins, Gems = 10)

struct Reward {
  RECORD(Reward)
  FIELD(Kind, Prize) = Prize::Coins;
  FIELD(Count, int64_t) = 1;
};
struct Row {
  RECORD(Row)
  FIELD(Id, int) = 0;
};
// Name and name differ only in case, so a reader that ignores case still has to prefer the exact
// match. Inner holds the type itself, which gives the nesting for the round trip.
struct Level : Row {
  RECORD(Level, Row)
  FIELD(Name, std::string) = "old";
  FIELD(name, std::string) = "lower";
  FIELD(Speed, double) = 1;
  FIELD(Scale, float) = 1;
  FIELD(Seed, uint64_t) = 0;
  FIELD(Open, bool) = false;
  FIELD(Tint, Color);
  FIELD(Rewards, std::vector<Reward>);
  FIELD(Texts, std::map<int, std::string>);
  FIELD(Chances, std::map<Prize, float>);
  FIELD(Bonus, std::optional<Reward>);
  FIELD(Inner, std::vector<Level>);
};

// Calls itself twice for each level, so Full(6) holds 2^7 - 1 = 127 levels. Bonus is set at odd
// depths only, so filled and empty optionals both occur.
Level Full(int depth) {
  Level level;
  level.Id = -depth;
  // The zero byte is added as a string of its own, because a literal turned into a std::string
  // ends at its first zero.
  level.Name = "q\"uote\\ \n\x01 \xC3\xA9 " + std::string(1, '\0') + "end";
  // The numbers from here on break if digits are lost: 0.1 + 0.2 needs all 17 digits of
  // 0.30000000000000004, and a Seed near 2^64 can't pass through a double unchanged.
  level.Speed = 0.1 + 0.2;
  level.Scale = 16777216.f / 3;
  level.Seed = UINT64_MAX - depth;
  level.Open = true;
  level.Tint = Color::Hex(0x10203040);
  // 77 belongs to no enumerator, so this entry must survive even when enums are written by name.
  level.Rewards = {{Prize::Gems, INT64_MIN}, {Prize(77), INT64_MAX}};
  level.Texts = {{-1, "a"}, {2, ""}};
  level.Chances = {{Prize::Gems, 0.1f}};
  if (depth % 2) level.Bonus = Reward{};
  if (depth) level.Inner = {Full(depth - 1), Full(depth - 1)};
  return level;
}

}  // namespace

TEST_CASE("a large nested record survives the way through text") {
  Level level = Full(6);
  for (bool names : {false, true}) {
    for (bool nulls : {false, true}) {
      JsonOptions options{.writeNulls = nulls, .writeEnumNames = names, .pretty = names};
      Level back;
      JsonResult result = FromJson(back, ToJson(level, options));
      CHECK(result.problem == "");
      CHECK(EqualValues(level, back));
    }
  }
}

TEST_CASE("the written form") {
  Level level;
  level.Speed = 0.1;
  level.Seed = UINT64_MAX;
  level.Chances = {{Prize::Gems, 0.25f}};
  // Both outputs share this beginning, with the base's Id in front. They differ in the key for
  // Gems, "10" or "Gems", and in whether the empty Bonus appears as null or is left out.
  std::string start =
      R"({"Id":0,"Name":"old","name":"lower","Speed":0.1,"Scale":1,"Seed":18446744073709551615,"Open":false,)"
      R"("Tint":"#ffffffff","Rewards":[],"Texts":{},)";
  CHECK(ToJson(level) == start + R"("Chances":{"10":0.25},"Bonus":null,"Inner":[]})");
  CHECK(ToJson(level, {.writeNulls = false, .writeEnumNames = true}) ==
        start + R"("Chances":{"Gems":0.25},"Inner":[]})");
}

TEST_CASE("reading fills in place and says what didn't fit") {
  struct {
    // Each row gives the text to read, the path to look up afterwards, the value expected there
    // and the problem reported. A null empties a string but leaves a number alone. List elements
    // are built anew, so Count is 1 and not 8, while an optional that holds something is filled in
    // place and keeps its 42. 4294967296 is 2^32 and too large for an int, so it gets the same
    // message as 1.5.
    const char *text, *path, *value, *problem;
  } cases[] = {
      {"{}", "Name", "kept", ""},
      {R"({"Unknown":{"a":[1]},"Id":5})", "Id", "5", ""},
      {R"({"Id":"5"})", "Id", "5", ""},
      {R"({"Name":7})", "Name", "7", ""},
      {R"({"Name":null})", "Name", "", ""},
      {R"({"Id":null})", "Id", "1", ""},
      {R"({"speed":3})", "Speed", "3", ""},
      {R"({"NAME":"x"})", "Name", "x", ""},
      {R"({"name":"x"})", "Name", "kept", ""},
      {R"({"Rewards":[{"Kind":"Gems"}]})", "Rewards", R"([{"Kind":"Gems","Count":1}])", ""},
      {R"({"Bonus":{"Kind":10}})", "Bonus.Count", "42", ""},
      {R"({"Bonus":null})", "Bonus", "", ""},
      {"\xEF\xBB\xBF{\"Id\":6}", "Id", "6", ""},
      {R"({"Id":1.5,"Seed":3})", "Seed", "3", "Id: a number that is no integer"},
      {R"({"Id":4294967296})", "Id", "1", "Id: a number that is no integer"},
      {R"({"Rewards":[{},{"Kind":"Gold"}]})", "Rewards[1].Kind", "Coins", "Rewards[1].Kind: a string that is no Prize"},
      {R"({"Texts":{"x":"1","3":"2"}})", "Texts", R"({"3":"2"})", "Texts.x: no key for this map"},
      {R"({"Rewards":{}})", "Rewards", R"([{"Kind":"Coins","Count":8}])", "Rewards: an object that is no list"},
      {"[]", "Id", "1", "an array that is no Level"},
  };
  for (auto& c : cases) {
    CAPTURE(c.text);
    Level level;
    // These values differ from the defaults, so a field that was left alone can be told from one
    // that was reset.
    level.Id = 1;
    level.Name = "kept";
    level.Rewards = {{Prize::Coins, 8}};
    level.Bonus = Reward{Prize::None, 42};
    JsonResult result = FromJson(level, c.text, {.ignoreCase = true});
    CHECK(result.parsed);
    CHECK(result.problem == c.problem);
    CHECK(GetText(FindValue(level, c.path)) == c.value);
  }
}

TEST_CASE("broken texts change nothing and name the place") {
  // A parser that called itself for each bracket without a limit would run out of stack here. The
  // beginning in front of the brackets has 16 characters, so column 216 is the 200th bracket.
  std::string deep(1'000'000, '[');
  struct {
    // Only the beginning of the message is compared. Columns count from 1, so a text that stops
    // after 7 characters fails at column 8, and a number out of range is reported where it starts.
    std::string text, place;
  } cases[] = {{"", "line 1, column 1: "},
               {"{\"Id\":5", "line 1, column 8: "},
               {"{\n \"Id\":5,\n x}", "line 3, column 2: "},
               {"{\"Id\":5} 1", "line 1, column 10: "},
               {std::string("{\"Id\":5}\0}", 10), "line 1, column 9: "},
               {"{\"Id\":5,\"Inner\":" + deep, "line 1, column 216: Nested too deeply."},
               {"{\"Id\":1e999}", "line 1, column 7: "}};
  for (auto& c : cases) {
    Level level;
    JsonResult result = FromJson(level, c.text);
    CHECK(!result.parsed);
    CHECK(result.problem.substr(0, c.place.size()) == c.place);
    // Some of the texts have a good "Id":5 before the fault, so the whole text must be parsed
    // before the first field is written.
    CHECK(level.Id == 0);
    CHECK(Json::Parse(c.text).IsNull());
    CHECK_FALSE(IsJsonObject(c.text));
  }
}

TEST_CASE("a document is read without fear and written as it came") {
  const std::string text = R"({"b":[1,-2,18446744073709551615,0.5,"x",true,null],"a":{"k":{}}})";
  Json json = Json::Parse(text);
  CHECK(json.Text() == text);
  CHECK(json["b"][2].AsUnsigned() == UINT64_MAX);
  // 2^64 - 1 doesn't fit into an int, so the fallback is returned and not a number cut to size.
  CHECK(json["b"][2].AsInt(-1) == -1);
  CHECK(json["b"][0].AsDouble() == 1);
  // Index 9 lies past the end and "none" is then asked of nothing. Both steps yield an empty
  // value, so a chain of lookups needs no checks between them.
  CHECK(json["b"][9]["none"].AsString("other") == "other");
  CHECK(json["a"]["k"].IsObject());
  CHECK(!json.Has("k"));
  CHECK(IsJsonObject("\xEF\xBB\xBF\n" + text));
  CHECK_FALSE(IsJsonObject("[" + text + "]"));

  Json made;
  // Setting "size" again replaces its value but keeps its place in front of "ok".
  made.Set("size", size_t{3}).Set("ok", true).Set("size", 4).Set("list", Json().Add("a").Add(0.25));
  CHECK(made.Text() == R"({"size":4,"ok":true,"list":["a",0.25]})");
  CHECK(Json::Parse(made.Text(true)) == made);
}

TEST_CASE("every number is read rightly or refused") {
  const std::string zeros(400, '0');
  const std::pair<std::string, double> right[] = {{"0e100", 0},       {"-0.1", -0.1},    {"1E308", 1e308},
                                                  {"5e-324", 5e-324}, {"1." + zeros, 1}, {"1e+2", 100}};
  // The fallback of -7 equals none of the expected numbers, so a failed read can't pass for a
  // right one.
  for (const auto& [text, number] : right) CHECK_MESSAGE(Json::Parse("[" + text + "]")[0].AsDouble(-7) == number, text);
  // Length alone is no reason to refuse: "1." with 400 zeros is read as 1 above. These are refused
  // for their size, as 1e400 and 9e308 exceed the largest double and 1e-401 would silently become
  // 0.
  for (const std::string& text :
       {"0." + zeros + "1", "1" + zeros, std::string("9e308"), std::string("1e-99999999999")}) {
    std::string problem;
    Json::Parse("[" + text + "]", &problem);
    CHECK_MESSAGE(!problem.empty(), text);
  }
}
