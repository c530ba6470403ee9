/*
 * Checks the reading of numbers, colours and e-mail addresses from texts; faulty numbers and
 * colours give a default instead of an exception.
 */
#include "game/core/TextParse.h"

#include <doctest/doctest.h>

#include <cstdint>

using namespace larkmoor::CommonUtils;

TEST_CASE("numbers in texts") {
  CHECK(Parse(" -12 ") == -12);
  CHECK(Parse("+1,000") == 1000);
  CHECK(Parse("7.0") == 7);
  CHECK(Parse("2147483647") == 2147483647);
  // Refused input returns the second argument. 7.0 above is a whole number and passes, 7.5 is not,
  // and 2147483648 is one more than an int holds.
  for (const char* none : {"", " ", "7.5", "1e3", "12a", "+-5", "2147483648", ".", "-"}) CHECK(Parse(none, 42) == 42);
  CHECK(Parse<uint64_t>("18446744073709551615") == UINT64_MAX);
  CHECK(Parse<uint64_t>("-1") == 0);
  CHECK(Parse<float>("1e3") == 1000);
  CHECK(Parse<float>("1,5") == 0);
  // A bad entry becomes 0, so later ones keep their positions.
  CHECK(StringToIntList("1,x,3") == std::vector{1, 0, 3});
  CHECK(StringToIntList("").empty());
}

TEST_CASE("colours in texts") {
  CHECK(HexToColor("FF8800") == engine::Color::Hex(0xFF8800FF));
  CHECK(HexToColor("ff880033") == engine::Color::Hex(0xFF880033));
  // Missing digits are filled with zeros on the right to F00000, then full alpha is added.
  CHECK(HexToColor("F") == engine::Color::Hex(0xF00000FF));
  CHECK(HexToColor("orange") == engine::Color());
}

TEST_CASE("e-mail addresses") {
  for (const char* good : {"a@bc.de", " anna.lane-2@mail.hotel.info ", "x_y@sub-domain.org"}) {
    CAPTURE(good);
    CHECK(IsEmail(good));
  }
  for (const char* bad : {"", "anna", "@bc.de", "-a@bc.de", "a.@bc.de", "a@b.de", "a@bc.d", "a@bc", "a@.de", "a@bc..de",
                          "a b@cd.ef", "a@bc.de1", "a@b@cd.ef"}) {
    CAPTURE(bad);
    CHECK_FALSE(IsEmail(bad));
  }
  // A matcher that recursed once per character could run out of stack here.
  CHECK_FALSE(IsEmail(std::string(200'000, 'a') + "!"));
}
