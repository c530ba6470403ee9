/*
 * Feeds raw presses, moves and releases to an Input and checks what each NextFrame makes of them.
 */
#include "engine/core/Input.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("a tap that is over within a frame is told as press, release and gone") {
  Input input;
  for (int tap = 0; tap < 2; ++tap) {
    input.Press({10, 10});
    input.Move({12, 10});
    input.Release({12, 10});
  }
  for (int tap = 0; tap < 2; ++tap) {
    // Each tap takes two frames, so the second one waits until the first has been told, and four
    // frames pass in all.
    input.NextFrame();
    REQUIRE(input.Touches().size() == 1);
    CHECK(input.PointerDown());
    CHECK(input.Touches()[0].position == Vec2{10, 10});
    input.NextFrame();
    CHECK(input.Touches()[0].moved == Vec2{2, 0});
    CHECK(input.Touches()[0].phase == Touch::Ended);
  }
  input.NextFrame();
  CHECK(input.Touches().empty());
  CHECK(input.Pointer() == Vec2{12, 10});
}

TEST_CASE("the first finger leads, and without multi-touch it is the only one") {
  Input input;
  input.Press({1, 1}, 0);
  input.Press({9, 9}, 1);
  input.NextFrame();
  CHECK(input.Touches().size() == 2);
  CHECK(input.Pointer() == Vec2{1, 1});
  input.CancelTouches();
  input.NextFrame();
  CHECK(input.Touches()[1].phase == Touch::Cancelled);
  input.NextFrame();
  input.SetMultiTouch(false);
  input.Press({1, 1}, 0);
  input.Press({9, 9}, 1);
  input.Release({9, 9}, 1);
  input.NextFrame();
  // The second finger is ignored while the first is down, its release included.
  CHECK(input.Touches().size() == 1);
}
