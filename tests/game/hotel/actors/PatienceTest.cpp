/*
 * Checks the patience clock by itself, without a level: each test sets it up with Init, begins an
 * order with Start and moves the time by hand with Tick.
 */
#include "game/hotel/actors/Patience.h"

#include <doctest/doctest.h>

using namespace larkmoor;

TEST_CASE("patience runs through its three moods, the first lengthened by the facility") {
  Patience patience;
  patience.Init({10, 8, 5}, 1, Patience::Green);
  // The first mood lasts 10 + 4 = 14 seconds, so 13.9 isn't enough and 0.2 more is.
  patience.Start(4);
  CHECK_FALSE(patience.Tick(13.9f));
  CHECK(patience.NeverKeptWaiting());
  CHECK(patience.Tick(0.2f));
  CHECK(patience.Current() == Patience::Yellow);
  CHECK_FALSE(patience.NeverKeptWaiting());
  CHECK(patience.Tick(8.1f));
  patience.Tick(3.7f);
  CHECK_FALSE(patience.AlmostGone());
  patience.Tick(0.1f);
  CHECK(patience.AlmostGone());
  CHECK(patience.Tick(1.3f));
  CHECK(patience.Current() == Patience::Gone);
  CHECK_FALSE(patience.Running());
}

TEST_CASE("music forgives this wait, but not an earlier one") {
  Patience patience;
  patience.Init({1, 1, 1}, 2, Patience::Green);
  patience.Start(0);
  patience.Tick(2.1f);
  patience.Refill();
  CHECK(patience.Current() == Patience::Green);
  CHECK(patience.NeverKeptWaiting());

  // The second Start closes the first order with its wait on record, and Refill can only mend the
  // order that is running.
  for (int order = 0; order < 2; ++order) {
    patience.Start(0);
    patience.Tick(2.1f);
  }
  patience.Refill();
  CHECK_FALSE(patience.NeverKeptWaiting());
}

TEST_CASE("only a guest's first order can begin in a bad mood") {
  Patience patience;
  patience.Init({1, 1, 1}, 1, Patience::Yellow);
  patience.Start(0);
  CHECK(patience.Current() == Patience::Yellow);
  patience.Start(0);
  CHECK(patience.Current() == Patience::Green);
}
