/*
 * Checks the draw by weight: entries with a weight of zero or below are not drawn, and -1 means
 * that there is nothing to draw.
 */
#include "game/core/WeightedSelection.h"

#include <doctest/doctest.h>

using namespace larkmoor;

TEST_CASE_TEMPLATE("each is drawn as often as its weight says", Weight, int, float) {
  World world;
  const std::vector<Weight> weights = {1, 0, 3, -2, 0};
  const auto self = [](Weight weight) { return weight; };
  int drawn[5] = {};
  for (int i = 0; i < 8000; ++i) ++drawn[WeightedSelectionIndex(weights, self)];
  // A weight of 1 in a total of 4 expects 2000 of 8000 draws; 200 leaves room for chance.
  CHECK(std::abs(drawn[0] - 2000) < 200);
  CHECK(drawn[0] + drawn[2] == 8000);
  CHECK(WeightedSelectionIndex(std::vector<Weight>{0, 0}, self) == -1);
  CHECK(WeightedSelectionIndex(std::vector<Weight>{}, self) == -1);
}
