/*
 * Plays a busy board for 10,000 frames without a renderer and compares digests, so chance from
 * outside the seed would show.
 */
#include <doctest/doctest.h>

#include "tests/bench/BusyBoard.h"

using namespace engine;

TEST_CASE("the same seed gives the same game") {
  const auto play = [](uint64_t seed) {
    BusyBoard board(seed);
    board.screen.SetRenderer(nullptr, false);
    for (int i = 0; i < 10000; ++i) board.RunFrame();
    return board.Digest();
  };
  const uint64_t digest = play(1);
  CHECK(play(1) == digest);
  CHECK(play(2) != digest);
}
