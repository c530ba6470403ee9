/*
 * Checks Format, which fills values into {0} and %s places, with a table of results and a list of
 * faulty texts that must come back unchanged.
 */
#include "game/core/Format.h"

#include <doctest/doctest.h>

#include <limits>

#include "engine/core/Log.h"

using namespace larkmoor;

TEST_CASE("values are filled into texts") {
  // 1.125 rounds up to 1.13, a value that rounds to zero loses its minus, and 00 sets a least
  // width, so 123 stays whole. %s takes the values in order from the first, even after a {0}; a %s
  // with no value left stays as it is.
  const struct {
    std::string made, expected;
  } cases[] = {
      {Format("{0}/{1}", 3, 20), "3/20"},
      {Format("{1} before {0}", "b", std::string("a")), "a before b"},
      {Format("{0:D2}:{1:d2}:{2:00}", 5, 7, 123), "05:07:123"},
      {Format("{0:D3}", -7), "-007"},
      {Format("{0:0.##}|{1:0.##}|{2:0.##}", 1.5, 2.0, 1.666), "1.5|2|1.67"},
      {Format("{0:0.##}", 1.125), "1.13"},
      {Format("{0:#0.0}%", 37.46f), "37.5%"},
      {Format("{0:#0.0}", 100), "100.0"},
      {Format("{0:F1}K|{0:F0}", 12.34), "12.3K|12"},
      {Format("{0:N0}|{1:N0}|{2:N0}", 1234567, 999, -1000), "1,234,567|999|-1,000"},
      {Format("{0:#,##0.0}", 1234.56), "1,234.6"},
      {Format("{0:0.0}", -0.01), "0.0"},
      {Format("{0}", std::numeric_limits<int64_t>::min()), "-9223372036854775808"},
      {Format("{0}", 100000.0), "100000"},
      {Format("${0}", 4.99f), "$4.99"},
      {Format("a %s b %S c %s", 1, 2), "a 1 b 2 c %s"},
      {Format("{0} of %s", 3, 5), "3 of 3"},
      {Format("100% %%s {{0}}", 7), "100% %%s {0}"},
  };
  for (const auto& [made, expected] : cases) CHECK(made == expected);
}

TEST_CASE("what a translator got wrong is shown as it is") {
  int lines = 0;
  auto before = engine::Log::SetSink([&](auto, auto) { ++lines; });
  for (const char* text : {"{1}", "{", "}", "{0", "{x}", "{0:Q9}", "{0:D999}", "{-1}", "{99999999999999999999}"}) {
    CAPTURE(text);
    CHECK(Format(text, 5) == text);
  }
  // Each of the nine texts is logged once.
  CHECK(lines == 9);
  CHECK(Format("%s %s", "100%s", "{0}") == "100%s {0}");  // values are never filled again
  engine::Log::SetSink(std::move(before));
}
