/*
 * Checks the helpers that work on values through their type description: SetText and GetText,
 * lookup by path, deep copy and deep comparison. Room combines lists, maps, an enum as key and a
 * pointer to its own type, so paths and copies have to pass through each of them.
 */
#include "engine/types/Values.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {

ENUM(Size, Small, Large = -3)

struct Room {
  RECORD(Room)
  FIELD(Name, std::string);
  FIELD(Beds, std::vector<int>);
  FIELD(Prices, std::map<std::string, double>);
  FIELD(Sizes, std::map<Size, int>);
  FIELD(Next, std::shared_ptr<Room>);
  FIELD(Tint, Color);
};

// Returns what the value holds after SetText, with "refused " in front if the text wasn't taken.
// This also shows that a refusal leaves the old value: "5x" on 7 gives "refused 7".
template <class T>
std::string After(std::string_view text, T value = {}) {
  bool taken = SetText(value, text);
  return (taken ? "" : "refused ") + GetText(value);
}

}  // namespace

TEST_CASE("single values from text and back") {
  CHECK(After<int8_t>("-128") == "-128");
  CHECK(After<int8_t>("128") == "refused 0");
  CHECK(After<uint64_t>("18446744073709551615") == "18446744073709551615");
  CHECK(After<int64_t>("-9223372036854775808") == "-9223372036854775808");
  // One more than the largest int64_t, which ends in 807. An exponent is fine as long as the
  // result is whole and in range, so 1e18 is taken and 1e19 isn't.
  CHECK(After<int64_t>("9223372036854775808") == "refused 0");
  CHECK(After<int64_t>("1e18") == "1000000000000000000");
  CHECK(After<int64_t>("1e19") == "refused 0");
  CHECK(After<uint32_t>("-1") == "refused 0");
  CHECK(After<int>(" 5 ") == "5");
  CHECK(After<int>("5x", 7) == "refused 7");
  CHECK(After<int>("1.5") == "refused 0");
  CHECK(After<float>("0.1") == "0.1");
  CHECK(After<float>("1e300") == "refused 0");
  CHECK(After<double>("0.30000000000000004") == "0.30000000000000004");
  CHECK(After<bool>("true") == "true");
  CHECK(After<bool>("2") == "refused false");
  CHECK(After<Size>("Large") == "Large");
  CHECK(After<Size>("-3") == "Large");
  // A number without an enumerator is kept and shown as a number, but an unknown name is refused.
  CHECK(After<Size>("9") == "9");
  CHECK(After<Size>("Huge") == "refused Small");
  CHECK(After<Vec2>("1, -2.5") == "1,-2.5");
  CHECK(After<Vec2>("1,2,3") == "refused 0,0");
  CHECK(After<Rect>("1,2,3,4") == "1,2,3,4");
  CHECK(After<Color>("#12345678") == "#12345678");
  CHECK(After<Color>("#ff0000") == "#ff0000ff");
  // The last pair is "-1", which a general number parser would accept, so the digits must be
  // checked. The value stays at its default, white.
  CHECK(After<Color>("#ff00-1") == "refused #ffffffff");
  CHECK(After<std::optional<int>>("3") == "3");
  CHECK(After<std::optional<int>>("x") == "refused ");
  // An empty text is valid for an optional and removes the 4, whereas "x" above is refused.
  CHECK(After<std::optional<int>>("", 4) == "");
  CHECK(After<std::vector<int>>("[1,2]") == "[1,2]");
}

TEST_CASE("values are found by path") {
  Room room{.Name = "a", .Beds = {1, 2}, .Prices = {{"x.y", 2.5}}, .Sizes = {{Size::Large, 8}}};
  room.Next = std::make_shared<Room>(Room{.Name = "b", .Beds = {5}});
  struct {
    // Brackets take a list index or a map key, and a key inside them may contain a dot. An empty
    // text stands for a path that leads nowhere, be it malformed, out of range or through a null
    // pointer.
    const char *path, *text;
  } cases[] = {{"Name", "a"},       {"Beds[1]", "2"},      {"Prices[x.y]", "2.5"}, {"Sizes.Large", "8"},
               {"Next.Name", "b"},  {"Next.Beds[0]", "5"}, {"Beds[2]", ""},        {"Beds[-1]", ""},
               {"Beds[1", ""},      {"Name.x", ""},        {"Next.Next.Name", ""}, {"Prices.none", ""},
               {"Sizes.Middle", ""}};
  for (auto& c : cases) {
    CAPTURE(c.path);
    ValueRef found = FindValue(room, c.path);
    CHECK(bool(found) == (*c.text != 0));
    CHECK(GetText(found) == c.text);
  }
}

TEST_CASE("copies share nothing, and equality looks all the way down") {
  // 0.3 of 255 is 76.5, so a copy made by way of the hex text of a colour would come out unequal.
  Room room{.Name = "a", .Beds = {1, 2}, .Prices = {{"x", 2.5}}, .Tint = {0, 0, 0.3f, 1}}, copy;
  room.Next = std::make_shared<Room>(Room{.Name = "b"});
  REQUIRE(CopyValue(copy, room));
  CHECK(EqualValues(copy, room));
  room.Next->Name = "c";
  // The copy has a Room of its own behind Next, so renaming the original's doesn't reach it.
  // Comparison looks at what the pointers lead to.
  CHECK(copy.Next->Name == "b");
  CHECK(!EqualValues(copy, room));
  copy.Next->Name = "c";
  CHECK(EqualValues(copy, room));
  copy.Prices = {{"y", 2.5}};
  CHECK(!EqualValues(copy, room));
  // The types differ, a Room and a string, so copying is refused.
  CHECK(!CopyValue(copy, room.Name));
}
